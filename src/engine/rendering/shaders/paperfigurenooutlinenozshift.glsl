@shader PaperFigureNoOutlineNoZshift
#define NO_OUTLINE
#define NO_ZSHIFT
@like PaperFigure
