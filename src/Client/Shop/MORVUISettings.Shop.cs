namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_shopUITID;
    [TemplateIDField(Required = true)] private readonly int m_storeItemDetailsUITID;
    [TemplateIDField(Required = true)] private readonly int m_offerPopupTID;

    /// <summary>For an offer that includes a hero.</summary>
    [TemplateIDField(Required = true)] private readonly int m_characterOfferPopupTID;

    /// <summary>For an offer that includes a hero and is paid for in favours.</summary>
    [TemplateIDField(Required = true)] private readonly int m_characterDragonOfferPopupTID;

    [TemplateIDField(Required = true)] private readonly int m_vipUITID;
    [TemplateIDField(Required = true)] private readonly int m_vipHowItWorksUITID;

    public int ShopUITID => m_shopUITID;
    public int StoreItemDetailsUITID => m_storeItemDetailsUITID;
    public int OfferPopupTID => m_offerPopupTID;
    public int CharacterOfferPopupTID => m_characterOfferPopupTID;
    public int CharacterDragonOfferPopupTID => m_characterDragonOfferPopupTID;
    public int VipUITID => m_vipUITID;
    public int VipHowItWorksUITID => m_vipHowItWorksUITID;
}
