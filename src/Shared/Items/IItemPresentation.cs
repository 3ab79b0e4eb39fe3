namespace MORV.Shared;

/// <summary>What a rolled die shows on the screen.</summary>
public interface IItemPresentation
{
    /// <summary>Puts an effect at the die; 0: none.</summary>
    void InitRolledFX(int overrideFXTID);

    void TriggerFaceFXAndText(DieRollOutcome outcome);

    void TriggerFadeOut();

    /// <summary>The die's energy flies to the target.</summary>
    void TriggerAbsorbFX(CombatantInstance target, Action impact);

    bool VFXAreActive();

    /// <summary>Runs the impacts of flights that ended without arriving.</summary>
    void CheckForVFXCallback();
}
