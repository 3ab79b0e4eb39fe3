namespace MORV.Shared;

/// <summary>Allows only skill checks for a class, element or faction that is currently among the lagoon's party requirements.</summary>
public sealed class LootLagoonSkillCheckCardValidator : CardValidator
{
    public override bool IsValid(int cardTID, EventParticipant participant) =>
        participant.Session is { } session && session.Loader.LoadAsset<CardTemplate>(cardTID) is SkillCheckCardTemplate card
        && session.ActivitySaveData.LootLagoonRequirements is var demanded
        && (demanded.Contains(card.Faction) || demanded.Contains(card.Class) || demanded.Contains(card.Element));
}
