namespace MORV.Client;

/// <summary>The inspector for a talent that only raises a stat. It also shows by how much, with the values before and after.</summary>
public sealed class StatNodeInspectorUI : TalentNodeInspectorUI
{
    [FromLayout] private readonly SceneObject m_statDisplayAnchor = null!;
    [FromLayout] private readonly Label m_modAmtText = null!, m_currStatAmtText = null!, m_totalStatAmtText = null!;
    [FromLayout] private readonly List<Image> m_statIcons = [];

    protected override void RefreshDisplayPanel()
    {
        base.RefreshDisplayPanel();
        m_statIcons.ForEach(icon => icon.ApplySprite(Talent.Appearance?.SpriteTID ?? tid.NULL));

        List<StatModification> mods = [];
        Talent.GetStatMods(mods, null, null, StatModification.Source.Talent);
        if (mods.Find(mod => mod.StatTID != Session.CombatSettings.m_powerRatingStatTID) is not { } modification
            || Session.Loader.LoadAsset<StatTemplate>(modification.StatTID) is not { } stat
            || CombatantInstance.CreateUICombatant(Session, Combatant, inventory: Session.ItemSaveDatas)?.StatsContainer is not { } stats)
            return;

        var now = stats.GetStatValue(stat.TID);
        Show(m_modAmtText, modification.Modification);
        Show(m_currStatAmtText, now);
        Show(m_totalStatAmtText, now + modification.Modification);

        void Show(Label label, float value) => label.SetMadlibWords("AMT", () => StatEntry.Write(stat, value));
    }

    protected override PlayerDataResponseStatus RefreshPurchasePanel()
    {
        var status = base.RefreshPurchasePanel();
        m_statDisplayAnchor.IsActive = status != PlayerDataResponseStatus.TalentAlreadyOwned;
        return status;
    }
}
