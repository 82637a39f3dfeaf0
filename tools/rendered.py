"""Keeps what is rendered from the game's sources, so that nothing is rendered twice."""
import concurrent.futures
import contextlib
import hashlib
import os
import pathlib
import time

PROJECT = pathlib.Path(__file__).resolve().parent.parent
CACHE = PROJECT / ".cache/assets"


def update(folder, tool, files):
    """Brings build/assets/FOLDER up to date, and removes what no source names any more.

    `files` holds, for the name of each file, all the text that its content depends on, and an operation that writes it
    to a given path. `tool` is the source file of the tool: when it changes, everything is rendered anew.
    """
    place = PROJECT / "build/assets" / folder
    version = pathlib.Path(tool).read_bytes()
    CACHE.mkdir(parents=True, exist_ok=True)

    def bring(name):
        text, render = files[name]
        target = place / name
        kept = CACHE / (hashlib.sha256(version + name.encode() + text.encode()).hexdigest()[:24] + target.suffix)
        if target.exists() and kept.exists() and target.samefile(kept):
            return 0
        if not kept.exists():
            fresh = kept.with_name(f"new-{os.getpid()}-{kept.name}")  # Two may render at once.
            try:
                render(fresh)
            except (Exception, SystemExit) as error:
                raise SystemExit(f"{folder}/{name}: {error if isinstance(error, SystemExit) else repr(error)}")
            fresh.rename(kept)
        target.parent.mkdir(parents=True, exist_ok=True)
        target.unlink(missing_ok=True)
        os.link(kept, target)
        return 1

    for old in place.rglob("*.*"):
        if old.relative_to(place).as_posix() not in files:
            old.unlink()
    with concurrent.futures.ThreadPoolExecutor(int(os.environ.get("JOBS", 3))) as pool:
        changed = sum(pool.map(bring, files))
    if changed:
        print(f"{folder}: {changed} of {len(files)} files are new")
        for kept in CACHE.iterdir():  # What was replaced more than a week ago won't come back.
            with contextlib.suppress(FileNotFoundError):  # Another one may just give its own the final name.
                if kept.stat().st_nlink == 1 and kept.stat().st_mtime < time.time() - 7 * 24 * 3600:
                    kept.unlink()
