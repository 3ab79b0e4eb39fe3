namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_shopUITID;
    [TemplateIDField(Required = true)] public int m_storeItemDetailsUITID;
    [TemplateIDField(Required = true)] public int m_offerPopupTID;

    /// <summary>For an offer that includes a hero.</summary>
    [TemplateIDField(Required = true)] public int m_characterOfferPopupTID;

    /// <summary>For an offer that includes a hero and is paid for in favours.</summary>
    [TemplateIDField(Required = true)] public int m_characterDragonOfferPopupTID;

    [TemplateIDField(Required = true)] public int m_vipUITID;
    [TemplateIDField(Required = true)] public int m_vipHowItWorksUITID;
}
