namespace MORV.Shared;

// Creates the battles against the guild boss.
public sealed partial class CombatPhaseInitInfo
{
    public static CombatPhaseInitInfo CreateGuildBossFightInitInfo(
        GameSession session, GuildBossFightEncounterTemplate card, IReadOnlyList<string>? inventoryIDs)
    {
        var initInfo = new CombatPhaseInitInfo
        {
            Owner = new GuildBossFightEncounterOwner(card.TID),
            WaveBackdropTID = card.SelectRandomBackdrop(session),
        };
        initInfo.Init(session, card, inventoryIDs, new());
        return initInfo;
    }
}
