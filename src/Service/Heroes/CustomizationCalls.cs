namespace MORV.Service;

/// <summary>Customises the player's profile and board token.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class CustomizationCalls(Call call)
{
    public InventoryModifyingResponseMessage ApplyCustomizationOption(ApplyCustomizationOptionRequestMessage asked)
    {
        var session = call.Session;
        var settings = call.Session.PlayerCustomizationSettings;
        foreach (var (slot, option) in asked.SlotOptionDict)
        {
            Refusal.IfError(settings.CanApplyOption(session, slot, option));

            // If a hero was used as the token, the model replaces them.
            if (slot == settings.m_boardTokenModelSlotTID)
                call.Changes.Apply(
                    new UserSaveModification_OverrideTokenModelSet(0, PlayerCustomizationSettings.CombatantPoseType.NotSet));
            call.Changes.Apply(new UserSaveModification_CustomizationOptionSet(slot, option));
        }

        if (asked.CombatantTID != 0)
        {
            Refusal.IfError(settings.CanApplyTokenHero(session, asked.CombatantTID, asked.PoseType));
            call.Changes.Apply(new UserSaveModification_OverrideTokenModelSet(asked.CombatantTID, asked.PoseType));
        }
        return new();
    }
}
