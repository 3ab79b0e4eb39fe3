namespace MORV.Shared;

/// <summary>An option to customize the profile or the board token. If it has a product id, it must be acquired first.</summary>
public sealed class PlayerCustomizationOptionTemplate : MORVItemDefinitionTemplate, IHasAvatarIcon
{
    public PlayerCustomizationOptionType? m_type;
    [TemplateIDField(typeof(CombatantTemplate))] public int m_requiredCombatantTID;
    public int m_vipLevel;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_additionalUnlockRequirementsTID;

    /// <summary>The option is available while these requirements are met.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_expirationRequirementsTID;

    public LocalizationText? m_lockedMessage;

    /// <summary>Higher values come first.</summary>
    public int m_sortPriority;

    public bool IsUnlocked(GameSession? session) => session is not null && CanUse(session) == PlayerDataResponseStatus.None;

    public bool IsExpired(GameSession session) =>
        !RequirementsHelper.TestRequirement(m_expirationRequirementsTID, new EventParticipant(session));

    /// <summary>Returns the first reason why the player can't use the option.</summary>
    public PlayerDataResponseStatus CanUse(GameSession session)
    {
        var user = session.UserSaveData;
        if (IsExpired(session))
            return PlayerDataResponseStatus.PlayerCustomizationOptionExpired;
        if (user.VipProgression.Level < m_vipLevel)
            return PlayerDataResponseStatus.FailedVIPLevelRequirement;
        if (!RequirementsHelper.TestRequirement(m_additionalUnlockRequirementsTID, new EventParticipant(session)))
            return PlayerDataResponseStatus.FailedAdditionalUnlockRequirements;

        var lacksHero = m_requiredCombatantTID != 0 && session.GetOwnedHero(m_requiredCombatantTID) is null;
        var notAcquired = !string.IsNullOrEmpty(ProductID) && !user.HasCustomizationOptionBeenAcquired(TID);
        return lacksHero || notAcquired ? PlayerDataResponseStatus.CustomizationOptionLocked : PlayerDataResponseStatus.None;
    }

    public string GetAvatarKey() => tid.ToImageKey(TID);

    public int GetAvatarSpriteTID() => (m_type as PlayerCustomizationOptionTypeAvatar)?.m_avatarSDD ?? 0;

    public LocalizationText? GetAvatarDisplayName() => Appearance?.Name;
}
