using System.Globalization;

namespace MORV.Client;

/// <summary>The tab of one portal: its name, its currency, and the time left if the portal is temporary.</summary>
public sealed class SummoningToggleTab : TabPanelTab
{
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly Label m_name = null!, m_scrollName = null!;
    [FromLayout] private readonly CountdownTimer m_countdown = null!;
    [FromLayout] private readonly AlertItem m_alertItem = null!;
    [FromLayout] private readonly List<NamedObject> m_tutorialObjects = [];

    private SummoningTemplate? m_template;

    public SummoningTemplate? Template => m_template;

    public void Initialize(SummoningTemplate portal)
    {
        m_template = portal;
        Owner.Name = portal.name;
        Refresh();
    }

    public void Refresh()
    {
        if (m_template is not { } portal)
            return;

        var postfix = portal.m_tutorialTabName != "" ? portal.m_tutorialTabName : portal.TID.ToString(CultureInfo.InvariantCulture);
        m_tutorialObjects.ForEach(it => it.NamePostfix = postfix);
        m_alertItem.SetOptionalData(portal.TID);

        var faction = portal.m_summoningType == SummoningSubType.Banner
            ? Session.Loader.LoadAsset<DescriptorTemplate>(portal.GetFactionFromFeaturedHero(Session))
            : null;
        var scroll = Session.GetCurrencyTemplate(portal.GetScrollPrice()?.ID)?.Appearance;
        m_icon.ApplySprite(faction?.UISpriteTID ?? scroll?.SpriteTID ?? tid.NULL);
        m_name.SetText(portal.Appearance?.Name);
        m_scrollName.SetText(scroll?.Name);

        var end = portal.GetEndTime();
        m_countdown.Owner.IsActive = end is not null;
        if (end is { } closes)
            m_countdown.SetEndTime(closes);
    }

    public override void SetSelected(bool selected)
    {
        base.SetSelected(selected);
        m_name.Color = Theme.Color(selected ? "brassLight" : "creamSoft");
    }

    public void OpenInfoUI() => SummoningInfoUI.OpenUI(m_template!);
}
