@shader PaperFigureNoOutline
#define NO_OUTLINE
@like PaperFigure
