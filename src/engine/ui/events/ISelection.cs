namespace Engine;

/// <summary>Can be the selected object, the one that keys are meant for.</summary>
public interface ISelection
{
    void OnSelected();

    void OnDeselected();
}
