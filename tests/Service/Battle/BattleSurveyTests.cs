namespace MORV.Tests;

public sealed class BattleSurveyTests : Wire
{
    [Fact]
    public void An_encounter_is_simulated_as_often_as_requested()
    {
        var card = TestContent.Library.All<EncounterCardTemplate>("encounters/candle-row")[0];

        var result = new BattleSurvey(Session, card, null).Run(5);

        Assert.Matches($"^{card.name}: [0-5] of 5 won, [0-5] of them without a loss, 0 never ended; [1-9]", result);
    }

    [Theory]
    [InlineData(1, 0, PlayerDataResponseStatus.None)]
    [InlineData(0, 0, PlayerDataResponseStatus.InvalidRequest)]
    [InlineData(100_001, 0, PlayerDataResponseStatus.InvalidRequest)]
    [InlineData(1, 5, PlayerDataResponseStatus.EncounterInvalid_DataMismatch)] // no such team
    public void Only_encounters_that_can_be_fought_are_simulated(int count, int teamTID, PlayerDataResponseStatus status) => Ask<PlayerDataResponseMessage>(
        new SimulateCombatRequestMessage
        {
            EncounterTID = TestContent.Library.All<EncounterCardTemplate>("encounters/candle-row")[0].TID,
            PlayerTeamOverrideTID = teamTID,
            NumberOfSimulations = count,
        },
        status, "CSRSimulateCombat");
}
