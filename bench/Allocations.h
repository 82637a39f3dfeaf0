// How often memory was asked for since the program began. A settled frame shouldn't.
#pragma once

long allocations();
