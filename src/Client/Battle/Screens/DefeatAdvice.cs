namespace MORV.Client;

/// <summary>After a defeat: the one thing that would have helped most, from what the game knows of both sides.</summary>
internal sealed class DefeatAdvice(CombatInstance battle)
{
    private readonly List<CombatantSaveData> m_team =
    [
        .. (battle.InitInfo.PlayerTeam?.CombatantIDs ?? []).Select(Session.GetCombatantSaveData).OfType<CombatantSaveData>()
            .Where(hero => !hero.IsMercenary),
    ];

    private static GameSession Session => GameManager.Session;

    /// <summary>All fought at the same level, whatever their own.</summary>
    private bool IsLevelFixed => battle.InitInfo.PlayerOverrideProgression is not null;

    /// <summary>Who was far weaker needs strength first. Anybody else has missed something.</summary>
    /// <returns>Where the player finds what the words speak of, if that is a hero.</returns>
    public HeroPage? Tell(Label label)
    {
        var wasWeaker = battle.CurrentEnemyTeam?.GetTeamPower(Session) > Odds.HOPELESS * battle.InitInfo.PlayerTeam?.GetTeamPower(Session);
        if (!wasWeaker && TellOfTrick(label))
            return null;
        if (TellOfStrength(label) is { } page)
            return page;
        if (!wasWeaker || !TellOfTrick(label))
            label.SetText(FindGoodHeroes()?.m_description ?? "BATTLE_VERDICT_DEFEAT");
        return null;
    }

    /// <summary>What brings most comes first. A level is on the sheet's first tab; a better die is marked at the skill that can take it.</summary>
    private HeroPage? TellOfStrength(Label label) =>
        TellOf(label, "BATTLE_HELP_LEVEL", IsLevelFixed ? null : m_team.Find(hero => hero.CanBeRaised()))
        ?? TellOf(label, "BATTLE_HELP_GEAR", m_team.Find(hero => InventoryHelpers.HasBetterGear(hero, Session, SpareItems(hero))),
            CharacterSheetPanel.GEAR_TAB_NAME)
        ?? TellOf(label, "BATTLE_HELP_DIE", m_team.Find(hero => InventoryHelpers.HasBetterDie(hero, Session, SpareItems(hero))),
            CharacterSheetPanel.SKILLS_TAB_NAME)
        ?? TellOf(label, "BATTLE_HELP_HERO", FindStrongerHero());

    /// <summary>
    /// What a boss does that no other foe does, in the words of its own page: after the passive of its kind come its own. Of several it is the
    /// one that the fight was the last to show, since that is how far the team came. Who has none is known by the last skill.
    /// </summary>
    private bool TellOfTrick(Label label)
    {
        var boss = battle.GetAllCombatantsForSummary(CombatTeamID.Enemy)
            .FirstOrDefault(foe => foe?.Template?.Appearance is CombatantAppearance { m_useBossHealthBar: true });
        if (boss is null)
            return false;

        var passive = boss.Skills!.PassiveTalents.Where(talent => talent.m_showInUI).Skip(1)
            .Select(shown => boss.PassiveTalents.Find(talent => talent.Template.TID == shown.m_talentTID))
            .OrderBy(talent => talent?.FirstUse).LastOrDefault()?.Template;
        var skill = boss.ActivatableSkills[^1];
        var words = passive is null
            ? MadlibBlock.WithWords("TRICK", () => skill.Template.Describe(Session, skill.SaveData?.Progress))
            : MadlibBlock.With("TRICK", passive.Appearance?.m_desc);
        label.SetText("BATTLE_HELP_TRICK", words.AddArg("NAME", (passive?.Appearance ?? skill.Template.Appearance)?.m_name));
        return true;
    }

    private static HeroPage? TellOf(Label label, LocalizationText text, CombatantSaveData? hero, string? tab = null)
    {
        if (hero is null)
            return null;
        label.SetText(text, MadlibBlock.With("NAME", hero.GetTemplate(Session.Loader)?.GetAvatarDisplayName()));
        return new(hero.InventoryID, tab);
    }

    /// <summary>Who could have come instead of somebody. A fight that only some may enter leaves nobody.</summary>
    private IEnumerable<CombatantSaveData> HeroesAtHome() => battle.InitInfo.AllowedHeroDescriptorTIDs is { Count: > 0 } || m_team is []
        ? []
        : Session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false } && !m_team.Contains(hero));

    private CombatantSaveData? FindStrongerHero() => HeroesAtHome().FirstOrDefault(hero => PowerOf(hero) > m_team.Min(PowerOf));

    /// <summary>Those who do well against these foes. Null while none of them waits at home.</summary>
    private RecommendedHeroSetTemplate? FindGoodHeroes() =>
        Session.Loader.LoadAsset<RecommendedHeroSetTemplate>(battle.InitInfo.RecommendedHeroesTID) is { } good
            && HeroesAtHome().Any(hero => good.Heroes.Contains(hero.CombatantTID)) ? good : null;

    private static int PowerOf(CombatantSaveData hero) => hero.CalculatePowerRating(Session, Session.ItemSaveDatas).Power;

    /// <summary>What the hero could wear without taking it from somebody else.</summary>
    private static InventoryItemPowerCache SpareItems(CombatantSaveData hero)
    {
        var items = new InventoryItemPowerCache(Session);
        items.UpdateCache(Session.ItemSaveDatas.Where(item => !item.IsEquipped || item.EquippedToCombatant == hero.InventoryID));
        return items;
    }
}
