/*
 * Records a chain of passes that turns scene depth into a blur size per pixel, blurs a half-size
 * copy of the picture and combines it with the full-size one. Rebuild sets the material from the
 * model and fills the command buffer, so a change to the model's fields shows only after another
 * Rebuild. SetFocusDistance is the exception: it also writes the distance into the material that
 * the recorded commands use.
 */
using System;
using Engine;

namespace Paperlight;

/// <summary>Blurs what lies behind the focus, and what lies before it if so wished, by the depth of the scene.</summary>
public class Dof(Camera _camera, RenderTexture depth_tex) : ScreenPostProcess
{
    private static readonly PropertyName blurSizes = "rtId_CoC";
    private static readonly PropertyName half1 = "rtId_Temp1";
    private static readonly PropertyName half2 = "rtId_Temp2";

    /// <summary>
    /// The number is used in arithmetic: Rebuild adds it to Pass.Blur, which gives passes 3 to 7,
    /// and CalculateMaxCoCRadius widens the reach by 4 for each step. Values must stay within 0 to
    /// 4, as 5 would land on Soften.
    /// </summary>
    public enum KernelSize
    {
        Minimum = 0,
        Small = 1,
        Medium = 2,
        Large = 3,
        VeryLarge = 4,
    }

    private enum Pass
    {
        BlurSize = 0,
        Halve = 2,
        Blur = 3,
        Soften = 8,
        Combine = 9,
    }

    public Model model { get; } = new();

    public Camera camera { get; } = _camera;

    public RenderTexture depthTexture { get; } = depth_tex;

    /// <summary>
    /// Rebuild asks for its two half-size textures as HalfRgba without a fallback, so the effect
    /// depends on that format.
    /// </summary>
    public override bool isSupported => base.isSupported && RenderTexture.Supports(TextureFormat.HalfRgba);

    public override bool Initialize(int _width, int _height) =>
        Initialize(CameraEvent.AfterEffects, "Hidden/Pyx/ImageEffect/Dof", _width, _height);

    /// <summary>Is seen in the next picture, without a rebuild.</summary>
    public void SetFocusDistance(float dist)
    {
        model.focusDistance = MathF.Max(dist, model.focusDistanceMin);
        // Without a command buffer only the model changes; the next Rebuild carries the value to
        // the material.
        if (cmdBuf is not null)
            SetDistance();
    }

    /// <summary>How far blur may reach, as a share of the picture's height.</summary>
    public float CalculateMaxCoCRadius(int screenHeight) => MathF.Min(((int)model.kernelSize * 4f + 6f) / screenHeight, 0.05f);

    public TextureFormat SelectFormat(TextureFormat primary, TextureFormat secondary) =>
        RenderTexture.Supports(primary) ? primary : RenderTexture.Supports(secondary) ? secondary : TextureFormat.Rgba8;

    public override RenderTexture? Rebuild(CommandTarget src_id, RenderTexture? dst)
    {
        // An output is made only if the caller gives none. It is handed back at the end, so a null
        // result means either that dst is the target or that no output could be made.
        var own = dst == null ? CreateOutputRT(width, height) : null;
        var target = own != null ? own : dst;
        if (target == null)
            return null;
        SetMaterial(target);

        var (wide, high) = (target.Width / 2, target.Height / 2);
        cmdBuf!.Clear();
        cmdBuf.GetTemporary(blurSizes, target.Width, target.Height, format: SelectFormat(TextureFormat.R8, TextureFormat.HalfR));
        cmdBuf.Copy(depthTexture, blurSizes, material, (int)Pass.BlurSize);
        cmdBuf.GetTemporary(half1, wide, high, format: TextureFormat.HalfRgba);
        cmdBuf.SetGlobalTexture("_CoCTex", blurSizes);
        cmdBuf.Copy(src_id, half1, material, (int)Pass.Halve);
        cmdBuf.GetTemporary(half2, wide, high, format: TextureFormat.HalfRgba);
        cmdBuf.Copy(half1, half2, material, (int)Pass.Blur + (int)model.kernelSize);
        // Goes back into half1, so that no third half-size texture is needed; Combine then reads
        // half1.
        cmdBuf.Copy(half2, half1, material, (int)Pass.Soften);
        cmdBuf.SetGlobalTexture("_DepthOfFieldTex", half1);
        cmdBuf.SetGlobalTexture("_DepthOfFieldCoCTex", blurSizes);
        cmdBuf.Copy(src_id, target, material, (int)Pass.Combine);
        cmdBuf.ReleaseTemporary(half1);
        cmdBuf.ReleaseTemporary(half2);
        cmdBuf.ReleaseTemporary(blurSizes);
        return own;
    }

    private void SetMaterial(RenderTexture target)
    {
        SetDistance();
        float reach = CalculateMaxCoCRadius(target.Height);
        material.SetFloat("_MaxCoC", reach);
        material.SetFloat("_RcpMaxCoC", 1f / reach);
        material.SetFloat("_RcpAspect", (float)target.Height / target.Width);
        material.SetFloat("_Exponential", model.exponential);
        material.SetFloat("_BackBlurRate", model.backBlurRate);
        material.SetFloat("_IsFrontBlur", model.isFrontBlur ? 1f : 0f);
        material.SetFloat("_FrontBlurRate", model.frontBlurRate);
    }

    private void SetDistance()
    {
        float distance = MathF.Max(MathF.Max(model.focusDistance, model.focusDistanceMin), 0f);
        // With the defaults and a focus of 6, range is 7 - 2 = 5 and _PerDistance is 1 / (5 * 5) =
        // 0.04. With that exponent, a focus of 1 or less makes range zero or negative, and the
        // floor of 0.00001 keeps the divisor positive.
        float range = MathF.Pow(distance + 1f, model.linearMaxExp) - 2f;
        material.SetFloat("_Distance", distance);
        material.SetFloat("_PerDistance", 1f / MathF.Max(model.linearMaxRate * range, 0.00001f));
    }

    public class Model
    {
        public float focusDistanceMin;
        public float focusDistance = 6f;
        public KernelSize kernelSize = KernelSize.Minimum;

        /// <summary>How many times as far as the focus the blur has grown to its full size.</summary>
        public float linearMaxRate = 5f;

        /// <summary>Lets that distance grow faster than the focus.</summary>
        public float linearMaxExp = 1f;

        /// <summary>Above 1, things close behind the focus stay sharper.</summary>
        public float exponential = 1f;
        public float backBlurRate = 1f;
        public bool isFrontBlur;
        public float frontBlurRate = 1f;
    }
}
