#!/bin/sh
# Renders everything into ../sheets in about two minutes.
#   apt-get install fluidsynth fluid-soundfont-gm vorbis-tools ffmpeg python3-numpy python3-scipy
#   sh render.sh                (PYTHON=... if another python3 stands before Debian's)
set -e
cd "$(dirname "$0")"
PY="${PYTHON:-python3} -W ignore"
$PY music.py
$PY fx.py
$PY voice.py
$PY cues.py
$PY check.py
