using static MORV.Shared.StatTemplate.StatVariableType;

namespace MORV.Client;

/// <summary>One stat of a hero or an item, and what an upgrade would add to it.</summary>
public sealed partial class StatEntry : EntryVisual, IPointerClick
{
    [TemplateIDField] private readonly int m_upgradeFloatTextTID;
    private readonly float m_statUpgradeSpeed = 0.1f;
    private readonly Image m_icon = null!;
    private readonly Label m_name = null!, m_statText = null!;
    private readonly Label? m_upgradeText, m_description;
    private readonly TooltipArea? m_tooltip;
    private readonly Meter? m_bar;

    /// <param name="UpgradeValue">After the upgrade; the same as now for none.</param>
    public sealed record EntryInitData(StatTemplate Stat, float DisplayValue, float UpgradeValue)
    {
        /// <summary>Items give fractions of a point, which a hero's sum hides.</summary>
        public bool IsOfItem { get; init; }

        /// <summary>A locked stat of an item, and the level from 0 at which it opens.</summary>
        public bool IsLockedStat { get; init; }

        public int UnlockLevel { get; init; } = MORVConsts.INVALID_INDEX;

        /// <summary>How often chance has added to it; -1: it doesn't.</summary>
        public int UpgradeCount { get; init; } = MORVConsts.INVALID_INDEX;

        public bool ShowUpgradeText { get; init; } = true;

        /// <summary>Between the values as they are written; 0 when the player would see no rise.</summary>
        public float Gain => Math.Max(0, Round(UpgradeValue) - Round(DisplayValue));

        internal string Write(float value) => IsOfItem ? ItemLine.Of(Stat, value).Text : StatEntry.Write(Stat, value);

        internal string WriteGain() => IsOfItem ? ItemLine.Of(Stat, UpgradeValue - DisplayValue).Text : StatEntry.Write(Stat, Gain);

        private float Round(float value) => IsOfItem ? ItemLine.Of(Stat, value).Amount ?? 0 : Shown(Stat, value);
    }

    /// <summary>The stats of a fighter that lists show, in their order.</summary>
    public static IEnumerable<StatTemplate> ListedStats =>
        Loader.Require<StatMappingTemplate>(GameManager.Session.GameSettings.m_combatantStatMappingTID).StatList
            .Select(Loader.LoadAsset<StatTemplate>).OfType<StatTemplate>().Where(stat => !stat.m_hideInStatLists);

    public EntryInitData? InitData { get; private set; }

    private static AssetLoader Loader => GameManager.Session.Loader;

    public static string Write(StatTemplate stat, float value) => stat.m_statType switch
    {
        Percentage0_100Stat => (Shown(stat, value) / 100).ToString("0%", Locale.Instance.NumberFormat),
        Percentage0_1Stat => value.ToString("0%", Locale.Instance.NumberFormat),
        _ => Shown(stat, value).ToString(stat.m_statType == IntStat ? "N0" : "N1", Locale.Instance.NumberFormat),
    };

    /// <summary>The rows that rise count up, one after another.</summary>
    public static IEnumerator RevealGains(List<StatEntry> rows, float pause)
    {
        var rising = rows.FindAll(row => row.InitData!.Gain > 0);
        foreach (var row in rising)
        {
            row.AnimateUpgrade();
            yield return Wait.Seconds(pause);
        }
        yield return Wait.Seconds(rising.LastOrDefault()?.m_statUpgradeSpeed ?? 0);
    }

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        throw NotFromDisplayInfo();

    public void Initialize(EntryInitData data)
    {
        InitData = data;
        Owner.Name = data.Stat.name;
        m_icon.ApplySprite(data.Stat.UISpriteTID);
        m_name.SetText(data.Stat.DisplayName);
        m_description.SetText(data.Stat.Description);
        m_tooltip?.Describe(data.Stat.DisplayName, data.Stat.Description);
        CompareWith(data.UpgradeValue);
        Refresh();
    }

    /// <summary>Fills its bar by how near it comes to the best.</summary>
    public void CompareWith(float best) => m_bar?.SetMeter(best > 0 ? (int)(100 * InitData!.DisplayValue / best) : 0, 100);

    public void OnPointerClick(PointerEvent e) => OnEntryClicked();

    protected override void DefaultClickAction() => m_tooltip?.ShowTooltip();

    private static float Shown(StatTemplate stat, float value) =>
        stat.m_statType is IntStat or Percentage0_100Stat ? (int)value : value;

    private IEnumerator CountUp()
    {
        var data = InitData!;
        AudioManager.PlaySound("count");
        FloatTextUI.OpenUI(m_upgradeFloatTextTID, m_statText.Owner, MadlibBlock.With("TEXT", data.WriteGain()));
        yield return Smooth.Over(
            m_statUpgradeSpeed, t => m_statText.SetWords(() => data.Write(float.Lerp(data.DisplayValue, data.UpgradeValue, t))));
    }
}
