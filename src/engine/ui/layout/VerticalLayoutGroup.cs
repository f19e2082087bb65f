namespace Engine;

/// <summary>Places its children below one another.</summary>
public class VerticalLayoutGroup : LineLayoutGroup
{
    private protected override int LineAxis => 1;
}
