namespace MORV.Client;

/// <summary>Prevents the player from selecting a skill while its step runs.</summary>
public sealed class ForceSkillButtonsNonInteractableAction : StatefulAction
{
    public override bool StartAction(EventParticipant participant) => CombatHUDUI.TutorialSkillButtonsNonInteractable = true;

    public override void CleanUp(EventParticipant participant) => CombatHUDUI.TutorialSkillButtonsNonInteractable = false;
}

/// <summary>Enables or disables the skill buttons for the next turns, until another such action or until all tutorials are stopped.</summary>
public sealed class SetSkillButtonsEnabledAction : StatefulAction
{
    private readonly bool m_enabled;

    public override bool StartAction(EventParticipant participant)
    {
        CombatHUDUI.TutorialSkillButtonsEnabled = m_enabled;
        return true;
    }
}
