namespace MORV.Client;

/// <summary>An effect: either one that a fighter has, with its remaining turns or charges, or only a description of what it would do.</summary>
public sealed class AugmentEntry : EntryVisual, IShowsData<AugmentEntry.EntryInitData>
{
    private const string UNLOCKED_TRIGGER_NAME = "tUnlocked";

    [FromLayout] private readonly AugmentAppearanceVisualPanel? m_appearancePanel;
    [FromLayout] private readonly TooltipArea? m_tooltip;
    [FromLayout] private readonly Label? m_turnText;

    /// <summary>Lights up instead of the usual highlight for effects that are used up by hits.</summary>
    [FromLayout] private readonly SceneObject? m_chargeBasedHighlightAnchor;

    public EntryInitData? InitData { get; private set; }

    public override Animator? Animator => Owner.Get<Animator>();

    /// <summary>Ignores anything that isn't an effect.</summary>
    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        if (displayInfo is AppearanceDisplayInfo { OriginalObject: AugmentTemplate { Appearance: not null } augment })
            Initialize(new EntryInitData(augment));
    }

    public void Initialize(EntryInitData initData)
    {
        ClearInitData();
        InitData = initData;
        Refresh();
    }

    public void Refresh()
    {
        if (InitData is not { Template: { } template } data)
            return;

        Owner.Name = template.name;
        m_appearancePanel?.Initialize(template.Appearance, SkillHelpers.ArgDictToMadLibBlock(data.AugmentInst?.GetArgDict()));
        if (template.Appearance is { } appearance)
        {
            m_tooltip?.Madlibs.AddArg("NAME", appearance.Name)
                .AddWords("DESC", () => data.AugmentInst?.Describe() ?? appearance.Desc.Text);
        }
        Listen(data.AugmentInst, nameof(AugmentInstance.OnDurationChanged), RefreshTurnText);
        RefreshTurnText();
    }

    public void RefreshTurnText() => m_turnText.SetMadlibArgs("AMT", InitData?.AugmentInst?.RemainingDuration ?? 0);

    public void ClearInitData()
    {
        StopListening();
        InitData = null;
    }

    /// <summary>Called when an upgraded skill has just gained this effect.</summary>
    public void TriggerUnlockedAnimation() => UIUtils.SetTrigger(Animator, UNLOCKED_TRIGGER_NAME);

    /// <summary>Shows the tooltip after a click or tap. It also appears by itself when the mouse rests on the entry.</summary>
    [FromLayout]
    public void ShowTooltip() => m_tooltip?.ShowTooltip();

    public override void SetHighlighted(bool value)
    {
        if (m_chargeBasedHighlightAnchor is not null && InitData?.Template?.IsChargeBased() == true)
            m_chargeBasedHighlightAnchor.IsActive = value;
        else
            base.SetHighlighted(value);
    }

    public override void DefaultClickAction() => throw NotFromDisplayInfo();

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        ClearInitData();
    }

    public sealed class EntryInitData
    {
        public EntryInitData(AugmentInstance augment)
        {
            AugmentInst = augment;
            Template = augment.Template;
        }

        public EntryInitData(AugmentTemplate template) => Template = template;

        /// <summary>Null if no fighter has the effect.</summary>
        public AugmentInstance? AugmentInst { get; private set; }

        public AugmentTemplate? Template { get; private set; }

        [PublicAPI]
        public void Clear()
        {
            AugmentInst = null;
            Template = null;
        }
    }
}
