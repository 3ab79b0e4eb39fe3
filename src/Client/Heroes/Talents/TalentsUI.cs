namespace MORV.Client;

/// <summary>A hero's talents: a summary of each tree, one tree in full, and the buttons that buy talent points or reset all talents.</summary>
public sealed class TalentsUI : Component
{
    private const string SHOW_TREE_BOOL = "bShowTree";

    [FromLayout] private readonly SceneObject m_treeAnchor = null!;
    [FromLayout] private readonly List<TalentTreeSummaryPanel> m_treeSummaryPanels = [];

    /// <summary>How many tier talents the hero has, with one label for each tier.</summary>
    [FromLayout] private readonly List<Label> m_numTierTalentsTexts = [];

    [FromLayout] private readonly Image m_combatantIcon = null!;
    [FromLayout] private readonly Label m_title = null!;

    [FromLayout] private readonly CurrencyButtonObjects m_resetButtonObjects = null!;

    /// <summary>Replaces <see cref="m_resetButtonObjects"/> if the reset is free.</summary>
    [FromLayout] private readonly CurrencyButtonObjects m_freeResetButtonObjects = null!;

    /// <summary>Goes back from the tree to the summaries.</summary>
    [FromLayout] private readonly CoreButton m_backButton = null!;

    [FromLayout, TemplateIDField] private readonly int m_blueTreeEntryTID, m_greenTreeEntryTID, m_redTreeEntryTID;

    /// <summary>The tutorial that this screen starts. 0 if there is none.</summary>
    [FromLayout, TemplateIDField] private readonly int m_tutorialTID;

    private CombatantSaveData? m_combatant;
    private TalentTreeEntry? m_activeTreeEntry;
    private ResourcesUI? m_resourcesUI;

    /// <summary>Whether a tree has finished unfolding.</summary>
    public bool IsTreeLoaded { get; private set; }

    private Animator Animator => Owner.Get<Animator>()!;

    public static TalentsUI? OpenUI(CombatantSaveData hero)
    {
        var screen = GameManager.ShuttingDown ? null : UIManager.OpenTracked<TalentsUI>(MORVUISettings.Instance.TalentsUITID);
        screen?.Initialize(hero);
        return screen;
    }

    public void Initialize(CombatantSaveData hero)
    {
        m_combatant = hero;
        var template = hero.GetTemplate(Session.Loader);
        m_combatantIcon.ApplySprite(template?.GetAvatarSpriteTID() ?? tid.NULL);
        m_title.SetText("LINING_TITLE", MadlibBlock.With("NAME", template?.GetAvatarDisplayName()));
        m_resourcesUI = UIManager.Instance.GetUI<ResourcesUI>();
        SetResourcesUI();
        Refresh();
        IsTreeLoaded = false;
        TutorialQueue.TryQueue(m_tutorialTID);
        AudioManager.PlaySound("unfold");
    }

    public void Refresh()
    {
        RefreshSummaryPanels();
        RefreshButtons();
        RefreshNumTierTalents();
    }

    public void RefreshSummaryPanels() => m_treeSummaryPanels.ForEach(panel => panel.Initialize(m_combatant));

    public void RefreshButtons()
    {
        var cost = Session.GameSettings.TalentsResetCost;
        var isFree = cost is { Amount: 0 };
        var showsTree = m_activeTreeEntry is not null;
        var (used, other) = isFree ? (m_freeResetButtonObjects, m_resetButtonObjects) : (m_resetButtonObjects, m_freeResetButtonObjects);
        other.Owner.IsActive = false;
        used.Owner.IsActive = !showsTree;
        used.Initialize(cost, showAmtOnly: true, colorize: true, BalanceDisplayType.On);
        used.SetInteractable(m_combatant?.Talents.Count > 0);
        m_backButton.Owner.IsActive = showsTree;
    }

    public void RefreshNumTierTalents()
    {
        if (m_combatant is null)
            return;

        var settings = Session.GameSettings;
        var loader = Session.Loader;
        var owned = m_combatant.Talents.Select(talent => talent.GetTemplate(loader)).OfType<TalentTemplate>()
            .CountBy(talent => talent.GetTalentTierNumber(settings)).ToDictionary();
        foreach (var (index, text) in m_numTierTalentsTexts.Index())
        {
            var tier = loader.LoadAsset<TalentPointTierDescriptor>(settings.TalentTierDescriptorTIDs.ElementAtOrDefault(index));
            text.SetMadlibArgs("CUR", owned.GetValueOrDefault(index + 1), refresh: false);
            text.SetMadlibArgs("MAX", tier?.m_tierTalentLimit ?? 0);
        }
    }

    public void ExpandTree(int treeEntryTID)
    {
        ReleaseTree();
        m_activeTreeEntry = GameObjectPool.GetFromPool<TalentTreeEntry>(treeEntryTID, m_treeAnchor);
        if (m_activeTreeEntry is not { } tree)
            return;

        tree.Owner.ResetPlacement();
        tree.Owner.IsActive = true;
        tree.Initialize(m_combatant!);
        Animator.SetBool(SHOW_TREE_BOOL, true);
        AudioManager.PlaySound("unfold");
        RefreshButtons();
    }

    [PublicAPI]
    public void AnimatorShowTreeEntryComplete() => IsTreeLoaded = m_activeTreeEntry is not null;

    [PublicAPI]
    public void AnimatorHideTreeEntryComplete()
    {
        // The player has opened another tree while this one was still folding up.
        if (Animator.GetBool(SHOW_TREE_BOOL))
            return;
        ReleaseTree();
        RefreshButtons();
    }

    [FromLayout]
    public void OnBlueTreeButtonClicked() => ExpandTree(m_blueTreeEntryTID);

    [FromLayout]
    public void OnGreenTreeButtonClicked() => ExpandTree(m_greenTreeEntryTID);

    [FromLayout]
    public void OnRedTreeButtonClicked() => ExpandTree(m_redTreeEntryTID);

    [FromLayout]
    public void OnBackButtonClicked()
    {
        // Evaluated first, because only a tree that has begun to unfold can fold up. With two fingers, both buttons can be pressed in the same frame.
        Animator.Evaluate(0);
        Animator.SetBool(SHOW_TREE_BOOL, false);
    }

    [FromLayout]
    public void OnInfoButtonClicked() => TalentsHowItWorksUI.OpenUI();

    public void OnResetButtonClicked()
    {
        if (m_combatant is not { Talents.Count: > 0 })
            MessageBox.OK(Session.LocSettings.NoTalentsToReset);
        else if (Session.GameSettings.TalentsResetCost is null)
            MessageBox.OK(Session.LocSettings.DataLoadErrorText);
        else
            ResetTalentsUI.OpenUI(m_combatant, SetResourcesUI);
    }

    [FromLayout]
    public void OnPurchaseTalentPointsButtonClicked() => PurchaseTalentPointsUI.OpenUI(m_combatant!);

    protected override void OnCreated()
    {
        foreach (var button in (CurrencyButtonObjects[])[m_resetButtonObjects, m_freeResetButtonObjects])
        {
            button.Initialize(interactable: OnResetButtonClicked, nonInteractable: OnResetButtonClicked);
            button.SetCaption("LINING_UNPICK_ALL");
        }
    }

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), OnCombatantCacheUpdated);
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.TalentsResourcesState);
    }

    protected override void OnDeactivated()
    {
        ReleaseTree();
        m_resourcesUI.OrNone()?.SetTalentPointDisplayCombatant(null);
        m_resourcesUI = null;
        m_combatant = null;
        ResourcesUI.PopResourcesState(this);
    }

    private void SetResourcesUI() => m_resourcesUI.OrNone()?.SetTalentPointDisplayCombatant(m_combatant);

    private void OnCombatantCacheUpdated()
    {
        if (Session.GetCombatantSaveData(m_combatant?.InventoryID) is not { } hero)
            return;
        m_combatant = hero;
        Refresh();
    }

    private void ReleaseTree()
    {
        GameObjectPool.ReleaseToPool(m_activeTreeEntry);
        m_activeTreeEntry = null;
        IsTreeLoaded = false;
    }

    /// <summary>Refreshes the tree summaries: they were disabled while the tree covered them, which resets their animators.</summary>
    private void AnimatorHideTreeEntryBegin() => Refresh();

    /// <summary>Goes one step back: from a tree to the summaries, or from those to the hero.</summary>
    [FromLayout]
    private void OnCloseButtonClicked()
    {
        if (m_activeTreeEntry is not null)
            OnBackButtonClicked();
        else
            UIManager.CloseUI(this);
    }
}
