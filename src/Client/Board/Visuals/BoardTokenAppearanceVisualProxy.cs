namespace MORV.Client;

/// <summary>Passes the animator events of a figure on to the token that it is part of: plays its footsteps, and reports when it has landed.</summary>
public sealed class BoardTokenAppearanceVisualProxy : AppearanceVisualProxy
{
    /// <summary>The token, not the figure's own visual, which is nearer in the hierarchy.</summary>
    public override AppearanceVisual? Visual => Token;

    private BoardTokenAppearanceVisual? Token => Owner.GetAbove<BoardTokenAppearanceVisual>();

    [AnimatorEvent]
    public void FootStep() => Token?.Owner.AddRequiredFootstepSounds()?.Play();

    [AnimatorEvent]
    public void SpawnComplete() => Token?.SpawnComplete();
}
