namespace MORV.Shared;

// The battles of a board.
public sealed partial class CombatPhaseInitInfo
{
    /// <summary>Creates the battle of a card on this board, in the session's game mode.</summary>
    /// <param name="inventoryIDs">If null, the team of the last battle in this mode is used.</param>
    public static CombatPhaseInitInfo CreateBoardInitInfo(
        EncounterCardTemplate card, BoardGameInstance game, IReadOnlyList<string>? inventoryIDs = null)
    {
        var session = game.GameSession;
        var board = game.CurrentBoardInstance;
        var mode = session.CurrentGameMode;
        var participant = game.CreateBoardParticipant();
        mode?.PopulateBoardProgressionParticipant(participant, game);

        var initInfo = new CombatPhaseInitInfo
        {
            Owner = mode?.CreateEncounterOwner(session) ?? new BoardEncounterOwner(board.SaveData),
            WaveBackdropTID = board.Template.SelectRandomBackdrop(session.RNG) is not 0 and var backdrop
                ? backdrop
                : card.SelectRandomBackdrop(session),
            PlayerOverrideProgression = mode?.PlayerOverrideProgression,
            HealthPersistsAcrossCombats = mode?.HealthPersistsAcrossCombats == true,
            CSRCombat = card.GetOverrideSettings(session) is { IsStaged: true },
        };
        initInfo.Init(session, card, inventoryIDs ?? session.GetTeamByType(session.CurrentGameModeTID) ?? session.BoardTeam,
            board.CurrentStoryStep?.GetCombatantProgression(participant), mode?.GetInitialHealthEvaluator(session));
        initInfo.AddInitialAugment(board.SaveData.EncounterModifier, consumeOnApplication: true);
        return initInfo;
    }
}
