namespace Engine;

/// <summary>Places its children side by side.</summary>
public class HorizontalLayoutGroup : LineLayoutGroup
{
    private protected override int LineAxis => 0;
}
