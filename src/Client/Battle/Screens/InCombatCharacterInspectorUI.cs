namespace MORV.Client;

/// <summary>Everything about one fighter, hero or enemy, as it is at the opening. The battle goes on behind it.</summary>
public sealed class InCombatCharacterInspectorUI : Component
{
    private readonly Image m_portrait = null!, m_element = null!;
    private readonly Label m_nameText = null!, m_levelText = null!, m_healthText = null!;
    private readonly EntryListElement m_stats = null!, m_notes = null!;
    private readonly int m_statEntryTID, m_augmentEntryTID, m_noteEntryTID;

    /// <summary>For whoever the entry shows. A fighter of whom only a record is left has nothing to tell.</summary>
    public static void OpenUI(CharacterEntry? entry)
    {
        if (entry?.InitData?.Combatant is { } fighter)
            OpenUI(fighter);
    }

    public static void OpenUI(CombatantInstance fighter) =>
        UIManager.OpenTracked<InCombatCharacterInspectorUI>(MORVUISettings.Instance.m_inCombatCharacterInspectorUITID)
            ?.Initialize(fighter);

    private void Initialize(CombatantInstance fighter)
    {
        var session = fighter.GameSession;
        m_portrait.ShowPortraitOf(fighter);
        m_element.ShowElementOf(fighter);
        m_nameText.SetText(fighter.Template!.m_appearance?.m_name);
        m_levelText.SetText("BATTLE_LEVEL_AND_POWER",
            MadlibBlock.With("LEVEL", fighter.ProgressState!.LevelDisplay).AddArg("AMT", fighter.PowerRating));
        HealthBarUI.ShowHealth(m_healthText, fighter);

        m_stats.ClearEntries();
        foreach (var (statTID, value) in fighter.StatsContainer!.CachedStats.Where(stat => stat.Value != 0))
        {
            if (session.Loader.LoadAsset<StatTemplate>(statTID) is { m_hideInStatLists: false } stat)
                m_stats.AddEntry<FighterNote>(m_statEntryTID)
                    ?.Initialize(stat.UISpriteTID, stat.DisplayName, () => StatEntry.Write(stat, value));
        }

        m_notes.ClearEntries();
        foreach (var augment in fighter.Augments)
            m_notes.AddEntry<AugmentEntry>(m_augmentEntryTID)?.Initialize(new AugmentEntry.EntryInitData(augment));
        foreach (var skill in fighter.ActivatableSkills.Where(skill => !skill.IsLocked))
        {
            string state = skill.CanActivate ? "BATTLE_SKILL_READY" : "BATTLE_SKILL_READY_IN";
            AddNote(skill.Template.Appearance, () => EffectWords.Explained(skill.Template.Describe(session, skill.SaveData?.Progress)),
                state, skill.CooldownRemaining);
        }
        foreach (var talent in fighter.PassiveTalents)
            AddNote(talent.Template.Appearance, () => EffectWords.Explained(talent.Template.Appearance?.m_desc.Text), "BATTLE_SKILL_PASSIVE", 0);
    }

    private void AddNote(AppearanceComponent? it, Func<string?> text, LocalizationText state, int turns)
    {
        if (it is { m_spriteTID: not tid.NULL })
            m_notes.AddEntry<FighterNote>(m_noteEntryTID)?.Initialize(
                it.m_spriteTID, it.m_name, () => state.GetStringWithFormat(MadlibBlock.With("AMT", turns)), text);
    }

    private void OnClose() => UIManager.CloseUI(this);
}

/// <summary>One line about a fighter: a stat, a skill or a passive.</summary>
public sealed class FighterNote : Component
{
    private readonly Image m_icon = null!;
    private readonly Label m_name = null!, m_value = null!;
    private readonly Label? m_text;

    public void Initialize(int iconTID, LocalizationText? name, Func<string?> value, Func<string?>? text = null)
    {
        m_icon.ApplySprite(iconTID);
        m_name.SetText(name);
        m_value.SetWords(value);
        m_text.SetWords(() => text?.Invoke());
    }
}
