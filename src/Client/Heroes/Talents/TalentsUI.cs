namespace MORV.Client;

/// <summary>A hero's talent trees side by side, the chosen talent on a tag, and the talent points that pay for it.</summary>
public sealed class TalentsUI : Component
{
    private readonly Image m_combatantIcon = null!;
    private readonly Label m_title = null!;
    private readonly List<TalentTreeEntry> m_trees = [];
    private readonly TalentNodeInspectorUI m_inspector = null!;
    private readonly ButtonObjects m_resetButton = null!;
    private readonly TooltipArea m_cantResetTooltip = null!;

    /// <summary>One for each tier, in their order.</summary>
    private readonly List<TalentTierCounter> m_tierCounters = [];

    private string? m_inventoryID;
    private TalentNode? m_chosen;

    private CombatantSaveData Hero => Session.GetCombatantSaveData(m_inventoryID)!;

    public static void OpenUI(CombatantSaveData hero) =>
        UIManager.OpenTracked<TalentsUI>(MORVUISettings.Instance.m_talentsUITID)?.Initialize(hero);

    protected override void OnCreated() =>
        m_resetButton.Initialize(interactable: OnResetButtonClicked, nonInteractable: m_cantResetTooltip.ShowTooltip);

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), Refresh);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.m_talentsResourcesState);
    }

    protected override void OnDeactivated()
    {
        ShowTalentPoints(null);
        ResourcesUI.PopResourcesState(this);
    }

    private void Initialize(CombatantSaveData hero)
    {
        var template = hero.GetTemplate(Session.Loader)!;
        m_inventoryID = hero.InventoryID;
        ShowTalentPoints(hero);
        m_combatantIcon.ApplySprite(template.GetAvatarSpriteTID());
        m_title.SetText("LINING_TITLE", MadlibBlock.With("NAME", template.GetAvatarDisplayName()));
        foreach (var (entry, treeTID) in m_trees.Zip(Session.GameSettings.m_talentTreeTIDs))
            entry.Initialize(Session.Loader.Require<TalentTreeTemplate>(treeTID), Choose);

        // What can be sewn in now; else what only lacks thread; else the first that is missing.
        Choose(TalentNode.All.MinBy(node => node.StatusFor(hero) switch
        {
            PlayerDataResponseStatus.None => 0,
            PlayerDataResponseStatus.CantAfford => 1,
            PlayerDataResponseStatus.TalentFailedCombatantRankRequirement => 2,
            _ => 3,
        })!);
        AudioManager.PlaySound("unfold");
    }

    private void Choose(TalentNode node)
    {
        m_chosen = node;
        Refresh();
    }

    private void Refresh()
    {
        var hero = Hero;
        m_trees.ForEach(tree => tree.Refresh(hero, m_chosen!));
        m_inspector.Initialize(m_chosen!, hero);
        m_resetButton.SetInteractable(hero.Talents.Count > 0);
        m_cantResetTooltip.Text = m_resetButton.Interactable ? null : new("LINING_NOTHING_TO_RESET");

        var tiers = Session.GameSettings.m_talentTierDescriptorTIDs.Select(Session.Loader.Require<TalentPointTierDescriptor>);
        foreach (var (tier, counter) in tiers.Zip(m_tierCounters))
            counter.Initialize(tier, hero.Talents.Count(owned => owned.GetTemplate(Session.Loader)?.GetTier(Session) == tier));
    }

    /// <summary>In the bar, which follows the hero's changes by itself.</summary>
    private static void ShowTalentPoints(CombatantSaveData? hero) => UIManager.Instance.GetUI<ResourcesUI>()?.SetTalentPointDisplayCombatant(hero);

    private void OnPurchaseTalentPointsButtonClicked() => PurchaseTalentPointsUI.OpenUI(Hero);

    private void OnResetButtonClicked() => ResetTalentsUI.OpenUI(Hero);

    private void OnInfoButtonClicked() =>
        MessageBox.OK("LINING_HOW", madlibs: MadlibBlock.With("MAX", Session.GameSettings.m_maxNumTalentTreesSelected), icon: "thread");

    private void OnBackButtonClicked() => UIManager.CloseUI(this);
}

/// <summary>How many great talents of one tier a hero has, of as many as the tier allows.</summary>
public sealed class TalentTierCounter : Component
{
    private readonly Label m_name = null!, m_count = null!;
    private readonly List<Image> m_pips = [];

    public void Initialize(TalentPointTierDescriptor tier, int owned)
    {
        m_name.SetText(tier.DisplayName);
        m_count.SetText("LINING_SOME_OF", MadlibBlock.With("CUR", owned).AddArg("MAX", tier.m_tierTalentLimit));
        foreach (var (index, pip) in m_pips.Index())
            (pip.Owner.IsActive, pip.Color) = (index < tier.m_tierTalentLimit, Theme.Color(index < owned ? "brassLight" : "night"));
    }
}
