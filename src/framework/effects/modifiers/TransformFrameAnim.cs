using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>Moves its object through lists of values, one a frame, over and over. What has no list stays as it is.</summary>
[ExecutionOrder(UpdateOrder.Modifier)]
public class TransformFrameAnim : QuarnSceneBase
{
    public Vector3[] positionAnimDatas = [];

    /// <summary>In degrees.</summary>
    public Vector3[] rotationAnimDatas = [];
    public Vector3[] scaleAnimDatas = [];

    private int frame;

    /// <summary>Begins anew.</summary>
    public void Clear()
    {
        frame = 0;
        Apply();
    }

    protected override void OnCreated() => Clear();

    protected override void OnLateFrame()
    {
        frame++;
        Apply();
    }

    private void Apply()
    {
        if (positionAnimDatas.Length > 0)
            Transform.LocalPosition = positionAnimDatas[frame % positionAnimDatas.Length];
        if (rotationAnimDatas.Length > 0)
            Transform.LocalEulerAngles = rotationAnimDatas[frame % rotationAnimDatas.Length];
        if (scaleAnimDatas.Length > 0)
            Transform.LocalScale = scaleAnimDatas[frame % scaleAnimDatas.Length];
    }
}
