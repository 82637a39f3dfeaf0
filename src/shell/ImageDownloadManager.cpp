#include "shell/ImageDownloadManager.h"

FIELDS(ImageDownloadManager)
