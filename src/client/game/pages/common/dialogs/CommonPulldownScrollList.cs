namespace Paperlight;

/// <summary>Choices beside the control that asked. A tap chooses and closes; whoever taps beside them keeps the choice of before.</summary>
public class CommonPulldownScrollList : CommonPulldownList
{
    public override bool IsSelected(int index) => index == itemOffset + selectIndex;

    protected override void Choose(int entry)
    {
        selectIndex = entry;
        PostEvent("[BACK]");
    }

    protected override int GetAnswer() => selectIndex;
}
