using static MORV.Shared.StatTemplate.StatVariableType;

namespace MORV.Client;

/// <summary>One stat of a hero: its own value, what all items add, and what a swap that is being considered would change.</summary>
public sealed class GearPanelStatEntry : EntryVisual, IForgetsData
{
    // The smallest change that is worth showing.
    private const float INT_STAT_EPSILON = 1, OTHER_STAT_EPSILON = 0.01f;

    /// <summary>Keeps 1.05 from becoming 104 hundredths.</summary>
    private const float ROUNDING_SLACK = 0.001f;

    /// <summary>For data that names none.</summary>
    [TemplateIDField] private readonly int m_statTID;

    private readonly DescriptorVisual? m_statDescriptorVisual;
    private readonly Label m_baseText = null!, m_addedByGearText = null!;
    private readonly Label m_positiveDeltaComparisonText = null!, m_negativeDeltaComparisonText = null!;
    private readonly SceneObject m_compareUpAnchor = null!, m_compareDownAnchor = null!;

    /// <summary>The values of a row, which outlive it: a long list hands its rows on.</summary>
    public sealed class EntryInitData : IStatRowData
    {
        private StatTemplate? m_cachedStatTemplate;
        private bool m_statTemplateCached;
        private float m_comparisonEpsilon;

        public EntryInitData(int statTID, StatsContainer? statContainer)
        {
            (StatTID, StatContainer) = (statTID, statContainer);
            RecalculateDisplayValues();
        }

        public int StatTID { get; set; }

        public StatsContainer? StatContainer { get; private set; }

        /// <summary>Without what items add.</summary>
        public float BaseValue { get; private set; }

        public float AddedByGearValue { get; private set; }

        /// <summary>What the swap would change.</summary>
        public float ComparisonDelta { get; private set; }

        public bool ShowComparisonDelta => Math.Abs(ComparisonDelta) >= m_comparisonEpsilon;

        public StatTemplate? Stat
        {
            get
            {
                if (!m_statTemplateCached)
                    (m_cachedStatTemplate, m_statTemplateCached) = (Session.Loader.LoadAsset<StatTemplate>(StatTID), true);
                return m_cachedStatTemplate;
            }
        }

        public void RecalculateDisplayValues()
        {
            if (StatContainer is not { } stats || StatTID == tid.NULL)
                return;
            AddedByGearValue = stats.GetTotalModification(StatTID, StatModification.SourceAllItems);
            BaseValue = stats.GetStatValue(StatTID) - AddedByGearValue;
        }

        public void Clear()
        {
            m_cachedStatTemplate = null;
            m_statTemplateCached = false;
            StatTID = tid.NULL;
            StatContainer = null;
            BaseValue = 0;
            AddedByGearValue = 0;
        }

        public void AddToDelta(float amount) => ComparisonDelta += amount;

        public void SubtractFromDelta(float amount) => ComparisonDelta -= amount;

        public void SetEpsilon(float value) => m_comparisonEpsilon = Math.Max(0, value);

        public void ResetComparison() => (m_comparisonEpsilon, ComparisonDelta) = (0, 0);
    }

    public EntryInitData? InitData { get; private set; }

    /// <summary>The number for the stat's text. Health is rounded as in a battle, so that a list never contradicts the health bar.</summary>
    public static float Shown(StatTemplate? stat, float value) =>
        stat is not null && stat.TID == GameManager.Session.CombatSettings.m_maxHealthStatTID
            ? CombatEquations.Round(value)
            : Shown(stat?.m_statType ?? IntStat, value);

    /// <summary>The number for the text of such stats, which takes a percentage from 0 to 100.</summary>
    public static float Shown(StatTemplate.StatVariableType type, float value) => type switch
    {
        FloatStat => MathF.Truncate(value * 100 + Math.Sign(value) * ROUNDING_SLACK),
        IntStat or Percentage0_100Stat => MathF.Truncate(value),
        _ => value * 100,
    };

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        throw NotFromDisplayInfo();
    }

    public void Initialize(EntryInitData? data)
    {
        InitData = data;
        data.FillIn(m_statTID);
        Refresh();
    }

    public void ClearInitData() => InitData = null;

    public void Refresh()
    {
        m_statDescriptorVisual?.Initialize(InitData?.StatTID ?? tid.NULL);
        RefreshValues();
        m_addedByGearText.Owner.IsActive = InitData is { AddedByGearValue: > 0 and var added } && ReadsAsMoreThanNothing(added);
        var delta = InitData is { ShowComparisonDelta: true, ComparisonDelta: var change } && ReadsAsMoreThanNothing(change) ? change : 0;
        m_compareUpAnchor.IsActive = delta > 0;
        m_compareDownAnchor.IsActive = delta < 0;
    }

    protected override void DefaultClickAction() => throw NotFromDisplayInfo();

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        ClearInitData();
    }

    /// <summary>Without its fraction a small percentage would read "+0%".</summary>
    private bool ReadsAsMoreThanNothing(float value) => Shown(InitData?.Stat, value) != 0;

    private void RefreshValues()
    {
        var type = InitData?.Stat?.m_statType ?? IntStat;
        var texts = Session.LocSettings.GetStatTypeText(type);
        InitData?.SetEpsilon(type == IntStat ? INT_STAT_EPSILON : OTHER_STAT_EPSILON);

        var delta = InitData?.ComparisonDelta ?? 0;
        Write(m_baseText, texts?.m_text, InitData?.BaseValue);
        Write(m_addedByGearText, texts?.m_upgradeText, InitData?.AddedByGearValue);
        Write(m_negativeDeltaComparisonText, texts?.m_text, delta);
        Write(m_positiveDeltaComparisonText, texts?.m_upgradeText, delta);

        void Write(Label label, LocalizationText? text, float? value) =>
            label.SetText(text, MadlibBlock.With("AMT", value is { } known ? Shown(InitData?.Stat, known) : -1));
    }
}

/// <summary>A stat in a long list. What it compares survives scrolling.</summary>
public sealed class GearStatCullNodeData(GearPanelStatEntry.EntryInitData data, int rowTID) : PoolCullNodeData<GearPanelStatEntry>(rowTID)
{
    public override string NodeName => "GearStatCullNode";

    public GearPanelStatEntry.EntryInitData Data { get; } = data;

    public override bool Contains(object thing) => thing == Data;

    public void Refresh() => Instance?.Refresh();

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(Data);
    }
}
