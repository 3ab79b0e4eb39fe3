namespace MORV.Shared;

/// <summary>The AI's priorities for applying and removing augments.</summary>
internal static class AugmentPriority
{
    public static float OfApplying(GameSession session, bool isOfUse) => isOfUse
        ? session.CombatSettings.m_augmentApplicationSkillPriority
        : session.CombatSettings.m_augmentApplicationSkillPenalty;

    public static float OfRemoving(GameSession session, bool isOfUse) => isOfUse
        ? session.CombatSettings.m_augmentRemovalSkillPriority
        : session.CombatSettings.m_augmentRemovalSkillPenalty;

    /// <summary>Copying is useful if any source has an augment of this type, and any recipient doesn't.</summary>
    public static float OfCopying(GameSession session, int descriptorTID, TargetEnumerable sources, TargetEnumerable recipients) =>
        OfApplying(session, sources.AnyWithAugment(descriptorTID) && recipients.AnyWithAugment(descriptorTID, carries: false));

    public static float OfTarget(GameSession session, bool lacksIt) => lacksIt
        ? session.CombatSettings.m_missingAugmentTargetPriority
        : session.CombatSettings.m_duplicateAugmentTargetPenalty;

    public static float OfSource(GameSession session, CombatantInstance? candidate, int descriptorTID) =>
        candidate?.HasAugmentOfType(descriptorTID) switch
        {
            null => 0,
            true => session.CombatSettings.m_possessesAugmentsForRemovalTargetPriority,
            false => session.CombatSettings.m_missingRemovalTargetPenalty,
        };
}
