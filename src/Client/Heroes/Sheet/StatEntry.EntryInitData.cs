namespace MORV.Client;

public sealed partial class StatEntry
{
    /// <summary>The values of a stat for a row. They belong to the screen that lists the stats.</summary>
    public sealed class EntryInitData : IStatRowData
    {
        private StatTemplate? m_stat;
        private bool m_isStatKnown;

        /// <param name="upgradeValue">The value after the upgrade. 0 if there is none.</param>
        /// <param name="unlockLevel">Counted from 0.</param>
        /// <param name="upgradeCount">How many times the stat was increased at random; -1 if that doesn't apply.</param>
        public EntryInitData(
            int statTID, float displayValue, float upgradeValue, bool showUpgradeText, bool showCompareText = false,
            int unlockLevel = MORVConsts.INVALID_INDEX, int upgradeCount = MORVConsts.INVALID_INDEX, bool isLockedStat = false)
        {
            StatTID = statTID;
            DisplayValue = displayValue;
            UpgradeValue = upgradeValue;
            ShowUpgradeText = showUpgradeText;
            ShowCompareText = showCompareText;
            UnlockLevel = unlockLevel;
            UpgradeCount = upgradeCount;
            IsLockedStat = isLockedStat;
        }

        /// <summary>Reads the values from a hero's stats.</summary>
        /// <param name="nextProgress">Null if no upgrade is previewed.</param>
        public EntryInitData(
            int statTID, StatsContainer? statContainer, bool showUpgradeText = false, bool showCompareText = false,
            ProgressionSaveData? nextProgress = null, bool animateUpgradeChanges = false)
        {
            StatTID = statTID;
            StatContainer = statContainer;
            NextProgress = nextProgress;
            ShowUpgradeText = showUpgradeText;
            ShowCompareText = showCompareText;
            AnimateUpgradeChanges = animateUpgradeChanges;
            RecalculateDisplayValues();
        }

        /// <summary>0 for the stat that the row's layout names.</summary>
        public int StatTID { get; set; }

        public float DisplayValue { get; private set; }
        public float UpgradeValue { get; private set; }
        public bool ShowUpgradeText { get; set; }
        public bool ShowCompareText { get; }
        public StatsContainer? StatContainer { get; private set; }
        public int UnlockLevel { get; }
        public int UnlockLevelDisplay => UnlockLevel + 1;
        public int UpgradeCount { get; private set; } = MORVConsts.INVALID_INDEX;
        public ProgressionSaveData? NextProgress { get; private set; }

        /// <summary>Whether the value after the upgrade is counted up.</summary>
        public bool AnimateUpgradeChanges { get; }

        public bool IsLockedStat { get; private set; }

        /// <summary>Whether the stat belongs to an item. Items show fractions of a point, which a hero's total hides.</summary>
        public bool IsOfItem { get; init; }

        public StatTemplate? Stat
        {
            get
            {
                if (!m_isStatKnown)
                {
                    m_stat = Session.Loader.LoadAsset<StatTemplate>(StatTID);
                    m_isStatKnown = true;
                }
                return m_stat;
            }
        }

        public bool Rises => UpgradeValue > DisplayValue;

        public void RecalculateDisplayValues()
        {
            if (StatContainer is not { } stats || StatTID == tid.NULL)
                return;
            DisplayValue = stats.GetStatValue(StatTID, stats.ProgressState);
            UpgradeValue = NextProgress is null ? DisplayValue : stats.GetStatValue(StatTID, NextProgress);
        }

        [PublicAPI]
        public void Clear()
        {
            m_stat = null;
            m_isStatKnown = false;
            StatContainer = null;
            NextProgress = null;
            UpgradeCount = MORVConsts.INVALID_INDEX;
            StatTID = tid.NULL;
            DisplayValue = 0;
            UpgradeValue = 0;
        }

        public void UnlockStat() => IsLockedStat = false;

        /// <summary>The number that the player sees.</summary>
        internal float Shown(float value) => Stat is not { } stat ? MathF.Truncate(value)
            : IsOfItem ? ItemLine.Of(stat, value).Amount
            : DisplayNumbers.OfStat(stat, value);

        internal string Write(float value) => Stat is not { } stat ? ""
            : IsOfItem ? ItemLine.Of(stat, value).Text
            : StatEntry.Write(stat, value);

        /// <param name="gain">The difference between two numbers that the player sees.</param>
        internal string WriteGain(float gain) => Stat is not { } stat ? ""
            : IsOfItem ? new LocalizationText("SHEET_GAIN").GetStringWithFormat(
                MadlibBlock.With("TEXT", ItemLine.Write(gain) + ItemLine.Of(stat, gain).Unit))
            : Session.LocSettings.GetStatTypeText(stat.m_statType)?.UpgradeText.GetStringWithFormat(MadlibBlock.With("AMT", gain)) ?? "";
    }
}
