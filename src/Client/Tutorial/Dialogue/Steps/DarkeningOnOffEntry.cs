using static MORV.Shared.SerializedAnimationTrigger;

namespace MORV.Client;

/// <summary>Takes the light from all but the stage, or gives it back.</summary>
public sealed class DarkeningOnOffEntry : InstantDialogueStepEntry
{
    private readonly bool m_darkeningOn;

    /// <summary>At once. The name is misspelt in what is authored, too.</summary>
    private readonly bool m_immedaite;

    protected override bool Do()
    {
        // Step 0 is the one that sets the stage.
        if (Manager.StepIndex == 0 || Manager.Scene is not { } scene)
            return false;
        if (m_immedaite)
            scene.SetAnimationTrigger(new(VariableType.Trigger, "tDarkeningImmediate"));
        scene.SetAnimationTrigger(new(VariableType.Bool, "bDarkeningOn", boolValue: m_darkeningOn));
        return true;
    }
}
