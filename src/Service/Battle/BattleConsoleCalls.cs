using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Simulates encounters for the developer's console.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class BattleConsoleCalls(Call call)
{
    private const int MAX_SIMULATIONS = 100_000;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(BattleSurvey));

    /// <summary>Returns at once, and simulates in the background. The result is written to the log.</summary>
    public PlayerDataResponseMessage CSRSimulateCombat(SimulateCombatRequestMessage asked)
    {
        var session = call.Session;
        var loader = call.Session.Loader;
        var card = loader.LoadAsset<EncounterCardTemplate>(asked.EncounterTID);
        var team = loader.LoadAsset<CombatOverrideSettings>(asked.PlayerTeamOverrideTID);
        Refusal.Unless(card is not null && (team is not null || asked.PlayerTeamOverrideTID == 0), EncounterInvalid_DataMismatch);
        Refusal.Unless(asked.NumberOfSimulations is >= 1 and <= MAX_SIMULATIONS, InvalidRequest);

        var copy = call.Transaction.Catalogue.NewSession(call.Account, session.Identity.Segments, call.UtcNow, seed: 1);
        copy.LoadSaveDatas([.. session.AllSaveDatas.Select(SerializerBridge.Copy)]);
        _ = Task.Run(() =>
        {
            try
            {
                sm_log.Status(new BattleSurvey(copy, card, team).Run(asked.NumberOfSimulations));
            }
            catch (Exception fault)
            {
                sm_log.Error($"{card.name} can't be simulated", fault);
            }
        });
        return new();
    }
}
