namespace MORV.Tests;

public sealed class CombatantRequirementTests
{
    /// <param name="hero">Maud is in the starting team. Ombeline is locked, although her record already has stars.</param>
    [Theory]
    [InlineData("IsAtProgress", "maud-lanternhand", "m_forProgression: 'HeroRank', m_numericValue: 1, m_operatorType: 'OPERATOR_GREATER_THAN_EQ'", true)]
    [InlineData("IsAtProgress", "sister-ombeline", "m_forProgression: 'HeroRank', m_numericValue: 0, m_operatorType: 'OPERATOR_EQUALS'", true)]
    [InlineData("GearSlotFilled", "sister-ombeline", "m_slotIndex: 0", false)]
    [InlineData("IsOnTeam", "maud-lanternhand", "", true)]
    [InlineData("IsOnTeam", "sister-ombeline", "", false)]
    public void A_locked_hero_counts_as_one_whom_the_player_does_not_have(string question, string hero, string fields, bool passes)
    {
        var templates = new TestTemplates(TestContent.Library);
        var list = templates.Read<RequirementListTemplate>(
            $"{{ m_requirements: [{{ $type: 'Combatant{question}Requirement', m_combatantTID: 'heroes/{hero}', {fields} }}] }}");

        Assert.Equal(passes, RequirementsHelper.TestRequirement(list.TID, new EventParticipant(TestPlayer.New(templates).Session)));
    }
}
