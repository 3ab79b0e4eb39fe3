using static MORV.Shared.SerializedAnimationTrigger;

namespace MORV.Client;

/// <summary>Darkens everything except the stage, or ends that.</summary>
public sealed class DarkeningOnOffEntry : InstantDialogueStepEntry
{
    private readonly bool m_darkeningOn;

    /// <summary>Whether to change it without a transition. The misspelled name is also used in the authored files.</summary>
    private readonly bool m_immedaite;

    protected override bool Do()
    {
        // Step 0 is the one that opens the stage.
        if (Manager.StepIndex == 0 || Manager.Scene is not { } scene)
            return false;
        if (m_immedaite)
            scene.SetAnimationTrigger(new(VariableType.Trigger, "tDarkeningImmediate"));
        scene.SetAnimationTrigger(new(VariableType.Bool, "bDarkeningOn", boolValue: m_darkeningOn));
        return true;
    }
}
