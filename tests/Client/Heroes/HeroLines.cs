namespace MORV.Tests;

internal sealed class HeroLines : ConsoleLines
{
    private static readonly int sm_button = TestContent.Id("heroes/button");

    private static CombatantSaveData? Maud => Session.GetCombatantSaveDataByTID(TestContent.Id("heroes/maud-lanternhand"));

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        yield return new("UnlockCombatant button", () => Session.GetOwnedHero(sm_button) is not null);
        yield return new("RemoveCombatant button", () => Session.Combatants.All(hero => hero.CombatantTID != sm_button));
        yield return new("RemoveCombatant None", Says: "Combatant was null.");
        yield return new("UnlockAllCombatants", () => Session.Combatants.All(hero => hero.m_unlocked));
        yield return new("AddMercenary button tower", () => Session.Combatants.Count(hero => hero.IsMercenary) == 1);
        yield return new("RemoveCombatants button", () => Session.Combatants.All(hero => hero.CombatantTID != sm_button));

        yield return new("SetAllCombatantsProgress Level 9", () => Session.Combatants.All(hero => hero.Progress.m_level == 9));
        yield return new("SetCombatantProgress maud HeroRank 2", () => Maud!.Progress.HeroRank == 2);
        yield return new("SetCombatantXP maud 5", () => Maud!.Progress.m_xp == 5);
        yield return new("SetSkillProgressAllCombatants 3", () => Maud!.Skills.All(skill => skill.Progress.m_level == 2));
        yield return new("LevelUpSkillsForCombatantTID maud 0", () => Maud!.Skills[0].Progress.m_level == 3);
        yield return new("PrintSkillsForCombatantTID maud", Says: "Level: 3");
        yield return new("AddTalent maud <default> 0", () => Maud!.Talents.Count == 1);
        yield return new("ResetTalents maud", () => Maud!.Talents.Count == 0);
        yield return new("PrintCombatants", Says: $"ID: {Maud!.InventoryID} Details: CombatantTID={Maud.CombatantTID} XP=5 Level=9");

        yield return new("AddCards good-step 3", () => Session.CardMappings.Values.Sum() == 3);
        yield return new("RemoveCards good-step 1", () => Session.CardMappings.Values.Sum() == 2);
        yield return new("PrintCardInventory", Says: $"good-step TID: {TestContent.Id("cards/hand/good-step")} Count: 2");
        yield return new("RemoveAllCards", () => Session.CardMappings.Count == 0);
    }
}
