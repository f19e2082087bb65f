using System;
using System.Collections.Generic;
using Engine;
using proto;
using Quarn;
using static proto.SocialsvProtoGen;

namespace Paperlight;

/// <summary>
/// The base of the game's screens. It takes no touches while a request is on its way to the server, and its strings may stand for
/// texts of the text table.
/// </summary>
public partial class Page : PageBase
{
    /// <summary>Those that keep the page busy. Older ones did not, and their answers do not count.</summary>
    private readonly List<SOCIALSV_PROTO_METHOD_DEF> requests = new();

    public Transform _transform { get; private set; } = null!;

    /// <summary>Holds what the page shows. A template may bring one.</summary>
    [field: Authored("loader")]
    public AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>None before it was opened.</summary>
    protected static Header? header => PageManager.isValid ? PageManager.instance.GetHeader() : null;

    /// <summary>What the page, or else its scene, wants of the header.</summary>
    public CommandData? GetHeaderCommand() =>
        GetCommand("Header") ?? hierarchyData?.context?.currentSceneData?.FindCommand("Header");

    /// <summary>By its authored name, also where another template stands in for it, or the page's data names that one at once.</summary>
    public override SceneObject? GetPrefab(string name) =>
        base.GetPrefab(name).Alive is { } template ? template : base.GetPrefab(PageContext.PagePrefabsConvertName(name));

    /// <summary>The page is busy until the answer is called, which counts once.</summary>
    public Action Hold()
    {
        bool isHeld = true;
        Busy();
        return () =>
        {
            if (isHeld && this != null)
                Unbusy();
            isHeld = false;
        };
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _transform = Transform;
    }

    protected override void OnDestroyed()
    {
        SocialsvProtoGen.onSendCall -= OnHttpBusy;
        SocialsvProtoGen.onRecvCall -= OnHttpUnbusy;
        base.OnDestroyed();
    }

    protected override void _Initialize()
    {
        SocialsvProtoGen.onSendCall += OnHttpBusy;
        SocialsvProtoGen.onRecvCall += OnHttpUnbusy;
        base._Initialize();
    }

    protected override void OnPageStart()
    {
        if (hierarchyData is { context: PageContext { isNormal: true } } place)
            GlobalMenu.ShowPlaceOf(place);
        base.OnPageStart();
    }

    /// <summary>Any item icon can ask for the item's details.</summary>
    protected override bool OnEvent(PageEvent ev)
    {
        if (ev.name == "OpenItemDetail" && ItemManager.isValid)
            ItemManager.instance.OpenItemDatail(ev);
        return base.OnEvent(ev);
    }

    protected override string ProcessString(string text) =>
        StringContainer.instance == null ? text : StringContainer.instance.PageString(text);

    /// <summary>A request leaves.</summary>
    protected virtual int OnHttpBusy(string text, SOCIALSV_PROTO_METHOD_DEF id, Qel.HttpClient.RecvFunc recv_func)
    {
        requests.Add(id);
        Busy();
        return 0;
    }

    /// <summary>A request was answered or given up.</summary>
    protected virtual void OnHttpUnbusy(long res_code, string res_text, SOCIALSV_PROTO_METHOD_DEF id)
    {
        if (requests.Remove(id))
            Unbusy();
    }
}
