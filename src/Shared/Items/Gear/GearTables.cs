namespace MORV.Shared;

/// <summary>The tables that determine the value of a stat on gear. Missing entries have the value 0.</summary>
internal readonly struct GearTables(GameSession session)
{
    private readonly StatMappingTemplate? m_mapping =
        session.Loader.LoadAsset<StatMappingTemplate>(session.GameSettings.GearStatMappingTID);

    private readonly DualTrackStatValuesTemplate? m_primary =
        session.Loader.LoadAsset<DualTrackStatValuesTemplate>(session.GameSettings.PrimaryStatValuesTID);

    private readonly StatBonusValueLookupTemplate? m_secondary =
        session.Loader.LoadAsset<StatBonusValueLookupTemplate>(session.GameSettings.GearSecondaryStatValuesTID);

    public float GetValue(StatBonusV2SaveData bonus, ProgressionSaveData progress)
    {
        if (bonus.Primary)
            return m_primary?.GetStatValue(IndexOf(bonus.StatTID), progress) ?? 0;
        return GetRange(bonus.StatTID, progress) is { } range
            ? bonus.RolledValues.Sum(rolled => range.Min + rolled * range.Range)
            : 0;
    }

    public StatBonusValueLookupTemplate.StatRange? GetRange(int statTID, ProgressionSaveData progress) =>
        m_secondary?.GetStatValue(IndexOf(statTID), progress);

    public float GetPowerPerPoint(StatBonusV2SaveData bonus) =>
        (bonus.Primary
            ? m_primary?.m_rows.ElementAtOrDefault(IndexOf(bonus.StatTID))?.m_powerPerPoint
            : m_secondary?.m_rows.ElementAtOrDefault(IndexOf(bonus.StatTID))?.m_powerPerPoint) ?? 0;

    private int IndexOf(int statTID) => m_mapping?.GetIndexForStatTID(statTID) ?? MORVConsts.INVALID_INDEX;
}
