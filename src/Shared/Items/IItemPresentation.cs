namespace MORV.Shared;

/// <summary>The visuals of a rolled die.</summary>
public interface IItemPresentation
{
    /// <summary>Attaches an effect to the die; 0 for none.</summary>
    void InitRolledFX(int overrideFXTID);

    void TriggerFaceFXAndText(DieRollOutcome outcome);

    void TriggerFadeOut();

    /// <summary>Plays an effect that flies from the die to the target, and then calls <paramref name="impact"/>.</summary>
    void TriggerAbsorbFX(CombatantInstance target, Action impact);

    bool VFXAreActive();

    /// <summary>Calls the impacts of effects that have ended without reaching their target.</summary>
    void CheckForVFXCallback();
}
