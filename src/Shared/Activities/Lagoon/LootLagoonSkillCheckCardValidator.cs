namespace MORV.Shared;

/// <summary>Lets only those trials be drawn that ask for somebody whom the lagoon demands this time.</summary>
public sealed class LootLagoonSkillCheckCardValidator : CardValidator
{
    public override bool IsValid(int cardTID, EventParticipant participant) =>
        participant.Session is { } session && session.Loader.LoadAsset<CardTemplate>(cardTID) is SkillCheckCardTemplate card
        && session.ActivitySaveData.LootLagoonRequirements is var demanded
        && (demanded.Contains(card.m_faction) || demanded.Contains(card.m_class) || demanded.Contains(card.m_element));
}
