namespace MORV.Client;

/// <summary>No skill can be picked as long as its step runs.</summary>
public sealed class ForceSkillButtonsNonInteractableAction : StatefulAction
{
    public override bool StartAction(EventParticipant participant) => CombatHUDUI.TutorialSkillButtonsNonInteractable = true;

    public override void CleanUp(EventParticipant participant) => CombatHUDUI.TutorialSkillButtonsNonInteractable = false;
}

/// <summary>Shows the skills of the next turns as switched off, until another such step or the end of all lessons.</summary>
public sealed class SetSkillButtonsEnabledAction : StatefulAction
{
    private readonly bool m_enabled;

    public override bool StartAction(EventParticipant participant)
    {
        CombatHUDUI.TutorialSkillButtonsEnabled = m_enabled;
        return true;
    }
}
