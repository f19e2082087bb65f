using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// How a stage looks: the light on characters and their shadows, colours, fog, focus and glow. It takes effect as the stage's scene
/// comes up, and ends with <see cref="StageGroundManager.Reset"/>. Shaders take most of it from values that all materials share.
/// </summary>
public partial class StageGroundSettings : Component
{
    /// <summary>What the light on characters falls on: their shadow panel, and they themselves.</summary>
    private const int CharaLightLayers = 1 << 20 | 1 << 25;

    /// <summary>How bright the light is at an intensity of 1, beside the other lights of scenes.</summary>
    private const float CharaLightStrength = 5f;

    /// <summary>Past the end of the ground that shows their shadows. The road of the run goes on with things that have one.</summary>
    private const float CharaShadowReach = 30f;

    private const string shaderKeyword_DisableFog = "DONT_APPLY_FOG";
    private const string shaderKeyword_HeightFog = "FOG_HEIGHT";
    private const string shaderKeyword_ClippingZ = "CHARA_CLIPPING_Z";

    private static readonly PropertyName propId_FogHeightParam = "_FogHeight_Param";

    public CharaLight charaLight = new();
    public ShadowLight shadowLight = new();
    public Color baseColor = Color.White;

    /// <summary>Whether <see cref="charaAmbient"/> replaces the usual one.</summary>
    public bool overwriteCharaAmbient;

    public Color charaAmbient = new(1f, 1f, 1f, 0f);
    public HeightFog heightFog = new();
    public bool overwriteDof;
    public Dof dof = new();
    public bool overwriteBloom;
    public ScreenPostProcessDefaultParams.Bloom bloom = new();

    /// <summary>How much further characters turn when they have won, in degrees.</summary>
    public int winRotateOffset;

    /// <summary>Whether characters are cut off before <see cref="minClippingZ"/>.</summary>
    public bool enableZClipping;

    public float minClippingZ = -1f;

    /// <summary>Shines on characters alone, and casts their shadows.</summary>
    public DirectionalLight charaLightComponent { get; private set; } = null!;

    public float charaLightIntensity
    {
        get => charaLightComponent.Intensity / CharaLightStrength;
        set => charaLightComponent.Intensity = value * CharaLightStrength;
    }

    public Transform charaLightTransform => charaLightComponent.Transform;

    public Color nowColor { get; private set; } = Color.White;

    public Color nowCharaAmbient { get; private set; }

    public Color defaultCharaLightColor { get; private set; } = Color.White;

    public float defaultCharaLightIntensity { get; private set; } = 0.1f;

    public Vector3 defaultCharaLightRotate { get; private set; }

    /// <summary>The light may leave the angles to which it keeps.</summary>
    [NotAuthored]
    public bool charaLightForceEnable;

    private static ScreenPostProcessPipeline? pipeline => RenderManager.isValid ? RenderManager.instance.screenPostProcessPipeline : null;

    public void StartScene()
    {
        charaLightForceEnable = false;
        if (StageGroundManager.isValid)
            StageGroundManager.instance.SetSceneSettings(this);
        CreateCharaLight();
        ShadeOnlyCharacters();
        SetBaseColor(baseColor);
        SetColor(Color.White);
        SetFog(heightFog);
        if (overwriteCharaAmbient)
            SetCharaAmbient(charaAmbient);
        else if (GlobalSettings.isValid)
            SetCharaAmbient(GlobalSettings.instance.defaultCharaAmbient);
        if (pipeline.Alive is { } chain)
        {
            chain.SetFxEnabled(ScreenPostProcessPipeline.Fx.Fxaa, true);
            chain.SetFxEnabled(ScreenPostProcessPipeline.Fx.Dof, false);
            UpdateBloom();
        }

        UpdateZClipping();
    }

    /// <summary>Everything is as without a stage.</summary>
    public void EndScene()
    {
        SetBaseColor(Color.White);
        SetColor(Color.White);
        EnableFog(false);
        DisableEngineFog(false);
        Shader.Globals.SetVector("_CharaLightDir", Vector4.Zero);
        if (GlobalSettings.isValid)
            SetCharaAmbient(GlobalSettings.instance.defaultCharaAmbient);
        if (RenderManager.isValid)
            RenderManager.instance.EnablePostProcess(false);
        EnableZClipping(false);
    }

    public void SetColor(Color c)
    {
        nowColor = c;
        Shader.Globals.SetColor("_StageColor", c);
    }

    public void SetCharaAmbient(Color c)
    {
        nowCharaAmbient = c;
        Shader.Globals.SetColor("_AmbientLightColor", c);
    }

    public void SetBaseColor(Color c) => Shader.Globals.SetColor("_StageBaseColor", c);

    public void SetFog(HeightFog fog)
    {
        heightFog = fog;
        bool isSeen = fog.enabled && fog.start < fog.end;
        Shader.SetKeyword(shaderKeyword_HeightFog, isSeen);
        if (!isSeen)
            return;
        float share = 1f / (fog.end - fog.start);
        Shader.Globals.SetVector(
            propId_FogHeightParam, new Vector4(fog.dir == HeightFogDir.Minus ? share : -share, fog.end * share, 0f, 0f));
    }

    public void EnableFog(bool enable)
    {
        if (enable)
            SetFog(heightFog);
        else
            Shader.DisableKeyword(shaderKeyword_HeightFog);
    }

    public void DisableEngineFog(bool disable) => Shader.SetKeyword(shaderKeyword_DisableFog, disable);

    public void EnableZClipping(bool enable)
    {
        enableZClipping = enable;
        Shader.SetKeyword(shaderKeyword_ClippingZ, enable);
    }

    public void UpdateZClipping()
    {
        EnableZClipping(enableZClipping);
        if (enableZClipping)
            Shader.Globals.SetFloat("_minClippingZ", minClippingZ);
    }

    /// <summary>The stage's focus, or the usual one.</summary>
    public void UpdateDOF()
    {
        if (pipeline.Alive is not { } chain)
            return;
        if (overwriteDof)
            chain.SetDofParams(dof.enabled, dof.focusDistance, dof.linearMaxRate, dof.linearMaxExp, dof.exponential);
        else
            chain.SetDofDefaultParams();
        chain.Rebuild();
    }

    /// <summary>The stage's glow, or the usual one.</summary>
    public void UpdateBloom()
    {
        if (pipeline.Alive is not { } chain)
            return;
        if (overwriteBloom)
            chain.SetBloomParams(bloom.enabled, bloom.threshold, bloom.intensity, bloom.dynamicRangeScale, bloom.fxDynamicRangeScale);
        else
            chain.SetBloomDefaultParams();
        chain.Rebuild();
    }

    /// <summary>How a character that has won stands.</summary>
    public Quaternion GetStageWinRotate() => Euler.ToRotation(0f, winRotateOffset + 180, 0f);

    protected override void OnCreated() => StartScene();

    private void CreateCharaLight()
    {
        charaLightComponent = new SceneObject("chara_light", Transform).Add<DirectionalLight>();
        charaLightComponent.LayerMask = CharaLightLayers;
        charaLightComponent.Color = defaultCharaLightColor;
        charaLightIntensity = defaultCharaLightIntensity;
        charaLightTransform.EulerAngles = shadowLight.angles;
        bool castsShadows = !InGameQualitySettings.isValid || !GlobalSettings.isValid
            || InGameQualitySettings.instance.setting.shadowType == InGameQualitySettings.InGameOption.ShadowType.RealTime;
        charaLightComponent.ShadowStrength = castsShadows ? shadowLight.strength : 0f;
        charaLightComponent.ShadowReach = CharaShadowReach;
        defaultCharaLightRotate = charaLight.angles;
        _SetCharaLightDir(charaLight.angles);
    }

    /// <summary>
    /// Of what the light on characters reaches, scenery neither casts shadows nor shows any. The other lights shade it as before.
    /// </summary>
    private void ShadeOnlyCharacters()
    {
        using var loan = Temporary.Borrow<Renderer>(out var renderers);
        SceneObject.GetAllInChildren(renderers);
        foreach (var renderer in renderers)
        {
            if ((CharaLightLayers & (1 << renderer.SceneObject.Layer)) == 0)
                continue;
            if (renderer.Casts != ShadowCasting.Only)
                renderer.Casts = ShadowCasting.Off;
            renderer.ReceivesShadows = false;
        }
    }
}
