using System;
using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>The kinds of values. Each is worked out from a factor that is 0 at the start and 1 at the end.</summary>
public partial class Tween
{
    public enum ValueType
    {
        None = 0,
        Float = 1010,
        Vector2 = 1020,
        Vector3 = 1030,
        Vector4 = 1040,
        Quaternion = 2010,

        /// <summary>Between two rotations given by their angles. The value is a rotation.</summary>
        EulerAnglesSlerp = 2020,

        /// <summary>Degrees, the shorter way round.</summary>
        Angle1 = 3010,
        Angle2 = 3020,
        Angle3 = 3030,

        Clamp01_1 = 4010,
        Clamp01_2 = 4020,
        Clamp01_3 = 4030,
        Clamp01_4 = 4040,

        /// <summary>Through four colours at four times. The value is a colour.</summary>
        FourKeyColor32 = 5010,
    }

    public void TypeInit(ValueType type) => calculator = type switch
    {
        ValueType.Float => CalcFloat,
        ValueType.Vector2 => CalcVector2,
        ValueType.Vector3 => CalcVector3,
        ValueType.Vector4 => CalcVector4,
        ValueType.Quaternion => CalcQuaternion,
        ValueType.EulerAnglesSlerp => CalcEulerAnglesSlerp,
        ValueType.Angle1 => CalcAngle1,
        ValueType.Angle2 => CalcAngle2,
        ValueType.Angle3 => CalcAngle3,
        ValueType.Clamp01_1 => CalcClamp01_1,
        ValueType.Clamp01_2 => CalcClamp01_2,
        ValueType.Clamp01_3 => CalcClamp01_3,
        ValueType.Clamp01_4 => CalcClamp01_4,
        ValueType.FourKeyColor32 => CalcFourKeyColor32,
        _ => null,
    };

    private static void CalcFloat(Tween tween, float f) => tween.value.x = tween.Blend(f).X;

    private static void CalcVector2(Tween tween, float f) => tween.value.Vector2 = tween.Blend(f).AsVector2();

    private static void CalcVector3(Tween tween, float f) => tween.value.Vector3 = tween.Blend(f).AsVector3();

    private static void CalcVector4(Tween tween, float f) => tween.value.Vector4 = tween.Blend(f);

    private static void CalcQuaternion(Tween tween, float f) =>
        tween.value = Quaternion.Slerp(tween.from.Quaternion, tween.to.Quaternion, f);

    private static void CalcEulerAnglesSlerp(Tween tween, float f) =>
        tween.value = Quaternion.Slerp(Euler.ToRotation(tween.from.Vector3), Euler.ToRotation(tween.to.Vector3), f);

    private static void CalcAngle1(Tween tween, float f) => tween.value.x = BlendAngle(tween.from.x, tween.to.x, f);

    private static void CalcAngle2(Tween tween, float f)
    {
        CalcAngle1(tween, f);
        tween.value.y = BlendAngle(tween.from.y, tween.to.y, f);
    }

    private static void CalcAngle3(Tween tween, float f)
    {
        CalcAngle2(tween, f);
        tween.value.z = BlendAngle(tween.from.z, tween.to.z, f);
    }

    private static void CalcClamp01_1(Tween tween, float f) => tween.value.x = tween.BlendClamped(f).X;

    private static void CalcClamp01_2(Tween tween, float f) => tween.value.Vector2 = tween.BlendClamped(f).AsVector2();

    private static void CalcClamp01_3(Tween tween, float f) => tween.value.Vector3 = tween.BlendClamped(f).AsVector3();

    private static void CalcClamp01_4(Tween tween, float f) => tween.value.Vector4 = tween.BlendClamped(f);

    /// <summary>Before the first key the value stays.</summary>
    private static void CalcFourKeyColor32(Tween tween, float f)
    {
        var times = tween.to;
        if (f < times.x)
            return;
        if (f < times.y)
            tween.value = tween.BlendColors(0, (f - times.x) / (times.y - times.x));
        else if (f < times.z)
            tween.value = tween.BlendColors(1, (f - times.y) / (times.z - times.y));
        else if (f < times.w)
            tween.value = tween.BlendColors(2, (f - times.z) / (times.w - times.z));
        else
            tween.value = tween.GetColor(3);
    }

    /// <summary>The shorter way from one angle to the other, in degrees.</summary>
    private static float BlendAngle(float from, float to, float f)
    {
        float way = to - from;
        way -= MathF.Floor(way / 360f) * 360f;
        if (way > 180f)
            way -= 360f;
        return from + way * float.Clamp(f, 0f, 1f);
    }

    /// <summary>What the callback is to see at the start, which for some kinds is not what <see cref="from"/> holds.</summary>
    private Float4 GetStart() => kind switch
    {
        ValueType.EulerAnglesSlerp => Euler.ToRotation(from.Vector3),
        ValueType.FourKeyColor32 => GetColor(0),
        _ => from,
    };

    private Vector4 Blend(float f) => from.Vector4 + (to.Vector4 - from.Vector4) * f;

    private Vector4 BlendClamped(float f) => Vector4.Clamp(Blend(f), Vector4.Zero, Vector4.One);

    private Color BlendColors(int key, float f) => Color.Lerp(GetColor(key), GetColor(key + 1), f);

    private Color GetColor(int key)
    {
        var packed = (fromType, key) switch
        {
            (FromType.From2, 0) => new Byte4(from2.x),
            (FromType.From2, 1) => new Byte4(from2.y),
            (FromType.From2, 2) => new Byte4(from2.z),
            (FromType.From2, _) => new Byte4(from2.w),
            (_, 0) => new Byte4(from.x),
            (_, 1) => new Byte4(from.y),
            (_, 2) => new Byte4(from.z),
            _ => new Byte4(from.w),
        };
        return packed.ToColor32();
    }
}
