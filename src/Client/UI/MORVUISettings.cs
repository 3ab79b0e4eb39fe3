namespace MORV.Client;

/// <summary>Which layout serves which purpose, as written in <c>content/settings/ui/</c>. Each area adds its own fields.</summary>
public sealed partial class MORVUISettings : TemplateObject
{
    [TemplateIDField(Required = true)] public int m_canvasesTID;
    [TemplateIDField(Required = true)] public int m_messageBoxTID;
    [TemplateIDField(Required = true)] public int m_loadingScreenTID;
    [TemplateIDField(Required = true)] public int m_loadingOverlayTID;
    [TemplateIDField(Required = true)] public int m_tooltipTID;

    private static readonly int sm_tid = tid.Of("settings/ui");

    public static MORVUISettings Instance => AssetCacher.Instance.CacheAsset<MORVUISettings>(sm_tid)!;
}
