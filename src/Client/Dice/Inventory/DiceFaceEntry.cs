namespace MORV.Client;

/// <summary>One face of a die as a flat picture: available, locked until a later level, or unknown if nobody owns the die.</summary>
public sealed class DiceFaceEntry : EntryVisual, IShowsData<DiceFaceEntry.EntryInitData>
{
    private const string ANIM_SHOWICON = "bShowingIcon";

    [FromLayout] private readonly Animator? m_animator;
    [FromLayout] private readonly TooltipArea? m_tooltipArea;

    /// <summary>Shows the face when it is available.</summary>
    [FromLayout] private readonly DescriptorVisual m_descriptorVisual = null!;

    /// <summary>Shows the face when it is locked.</summary>
    [FromLayout] private readonly DescriptorVisual m_lockedVisual = null!;

    [FromLayout] private readonly SceneObject m_lockedParent = null!, m_unlockedParent = null!, m_unknownParent = null!;

    /// <summary>Shown if the previewed upgrade would unlock the face.</summary>
    [FromLayout] private readonly SceneObject m_levelUnlockIndicator = null!;

    [FromLayout] private readonly SceneObject m_unlockLevelAnchor = null!;
    [FromLayout] private readonly Label m_unlockLevelText = null!;
    [FromLayout, TemplateIDField] private readonly int m_upgradeFX;
    [FromLayout] private readonly SceneObject? m_upgradeFXAnchor;

    static DiceFaceEntry() => AppStatics.OnReset(() => EntryClicked = null);

    /// <summary>Called when a face is clicked. If null, the face shows its tooltip instead.</summary>
    public static Action<DiceFaceEntry>? EntryClicked { get; set; }

    public EntryInitData? InitData { get; private set; }

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        throw NotFromDisplayInfo();
    }

    public void Initialize(EntryInitData initData)
    {
        InitData = initData;
        Refresh();
    }

    public void Refresh()
    {
        RefreshPresentation();
        if (InitData is not { } data)
            return;
        m_descriptorVisual.Initialize(data.DieFace);
        if (data.DieFace is { } face)
            m_lockedVisual.Initialize(face);
        else
            m_lockedVisual.UpdateIcon(MORVUISettings.Instance.CombatDieQuestionMarkFaceTID);
        m_tooltipArea?.Describe(data.DieFace?.DisplayName, data.DieFace?.Description ?? "BAG_SIDE_UNKNOWN");
    }

    public void RefreshPresentation()
    {
        if (InitData is not { } data)
            return;
        m_unknownParent.IsActive = !data.Instanced;
        m_lockedParent.IsActive = data.Instanced && !data.IsUnlocked;
        m_unlockedParent.IsActive = data.Instanced && data.IsUnlocked;
        m_levelUnlockIndicator.IsActive = data.ShowLevelUnlockIndicator;
        if (data.IsUnlocked)
        {
            UIUtils.SetBool(m_animator, ANIM_SHOWICON, data.DieFace is { m_presentationMode: FacePresentationMode.Icon });
            return;
        }

        m_unlockLevelAnchor.IsActive = data.Instanced;
        m_unlockLevelText.SetNumber(data.UnlockLevelDisplay);
    }

    public void ClearInitData() => InitData = null;

    /// <summary>Plays an effect if the upgrade to this level has determined the face.</summary>
    /// <returns>Null if the face was already known, or isn't available yet.</returns>
    public EffectHelper? CheckForUpgradeEffect(int checkForLevel) =>
        InitData is { DieFace: null } data && checkForLevel >= data.UnlockLevel && m_upgradeFX != tid.NULL
            ? EffectHelper.CreateEffectUI(m_upgradeFX, m_upgradeFXAnchor ?? Owner)
            : null;

    public override void DefaultClickAction()
    {
        if (EntryClicked is { } clicked)
            clicked(this);
        else
            m_tooltipArea?.ShowTooltip();
    }

    protected override void OnActivated() => RefreshPresentation();

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        ClearInitData();
    }

    /// <summary>One face of one die.</summary>
    /// <param name="item">Null if it belongs to no particular die.</param>
    /// <param name="dieFace">Null if the face hasn't been determined yet.</param>
    /// <param name="upgradeProgression">The progress after the previewed upgrade; null if there is none.</param>
    public sealed class EntryInitData(
        ItemInstance? item, int faceIndex, DieFaceDescriptor? dieFace, ProgressionSaveData? currentProgression,
        ProgressionSaveData? upgradeProgression)
    {
        private readonly ProgressionSaveData? m_currentProgression = currentProgression, m_upgradeProgression = upgradeProgression;

        /// <summary>The index of the face on the die.</summary>
        public int FaceIndex { get; } = faceIndex;

        public DieFaceDescriptor? DieFace { get; } = dieFace;

        /// <summary>Counted from 0; -1 without a die.</summary>
        public int UnlockLevel { get; } = item?.GetFaceUnlockLevel(faceIndex) ?? MORVConsts.INVALID_INDEX;

        /// <summary>Whether somebody owns the die.</summary>
        public bool Instanced { get; } = item?.SaveData.Instanced ?? true;

        public int UnlockLevelDisplay => UnlockLevel + 1;
        public bool IsUnlocked => (m_currentProgression?.LevelDisplay ?? 0) >= UnlockLevelDisplay;
        public bool ShowLevelUnlockIndicator => (m_upgradeProgression?.LevelDisplay ?? 0) >= UnlockLevelDisplay;

        /// <summary>Returns the same place with a different face.</summary>
        public EntryInitData With(ItemInstance? die, DieFaceDescriptor? face) =>
            new(die, FaceIndex, face, m_currentProgression, m_upgradeProgression);
    }
}
