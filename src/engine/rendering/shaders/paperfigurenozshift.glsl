@shader PaperFigureNoZshift
#define NO_ZSHIFT
@like PaperFigure
