using System.Globalization;

namespace MORV.Client;

/// <summary>The tab of one portal: its currency, how much of it the player has, and the time left if the portal is temporary.</summary>
public sealed class SummoningToggleTab : TabPanelTab
{
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly Label m_name = null!, m_note = null!;
    [FromLayout] private readonly CountdownTimer m_countdown = null!;
    [FromLayout] private readonly AlertItem m_alertItem = null!;
    [FromLayout] private readonly List<NamedObject> m_tutorialObjects = [];

    private SummoningTemplate? m_template;

    public SummoningTemplate? Template => m_template;

    public void Initialize(SummoningTemplate portal)
    {
        m_template = portal;
        Owner.Name = portal.name;
        var postfix = portal.m_tutorialTabName != "" ? portal.m_tutorialTabName : portal.TID.ToString(CultureInfo.InvariantCulture);
        m_tutorialObjects.ForEach(it => it.NamePostfix = postfix);

        var faction = portal.m_summoningType == SummoningSubType.Banner
            ? Session.Loader.LoadAsset<DescriptorTemplate>(portal.GetFactionFromFeaturedHero(Session))
            : null;
        m_icon.ApplySprite(faction?.UISpriteTID ?? CurrencyHelpers.GetSpriteTIDForCurrency(portal.GetScrollPrice()?.ID ?? ""));
        m_name.SetText(portal.Appearance?.Name);

        var end = portal.GetEndTime();
        m_countdown.Owner.IsActive = end is not null;
        m_note.Owner.IsActive = end is null;
        if (end is { } closes)
            m_countdown.SetEndTime(closes);
    }

    public void Refresh()
    {
        var held = m_template!.GetScrollCount();
        m_name.Color = Theme.Color(IsSelected ? "brassLight" : "creamSoft");
        m_alertItem.SetOptionalData(m_template!.TID);

        // The text names the currency, because several portals use the same one.
        m_note.SetText(held > 0 ? "SUMMON_TO_WRITE" : "SUMMON_NONE_TO_WRITE",
            MadlibBlock.With("AMT", held).AddArg("NAME", Session.GetCurrencyTemplate(m_template.GetScrollPrice()?.ID)?.Appearance?.Name));
    }

    public void OpenInfoUI() => SummoningInfoUI.OpenUI(m_template!);
}
