namespace MORV.Service;

/// <summary>What this service offers. The client switches off whatever a poll answer leaves out.</summary>
internal static class FeatureSwitches
{
    public static PollGroupResponseMessage NewPollAnswer() => new()
    {
        PvPEnabled = true,
        TowerEnabled = true,
        BountyBoardsEnabled = true,
        LootLagoonEnabled = true,
        TwilightHallsEnabled = true,
        TieredSpenderNew = true,
        TieredSpenderA = true,
        TieredSpenderB = true,
        TieredSpenderC = true,
        CombatValidationEnabled = true,
        RejectValidationFailures = true,
        BuildAnOfferValidationEnabled = true,
        FactionStrongholdsEnabled = true,
        TournamentsEnabled = true,
    };
}
