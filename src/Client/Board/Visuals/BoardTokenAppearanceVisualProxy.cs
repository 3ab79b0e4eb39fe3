namespace MORV.Client;

/// <summary>On a figure with an animator of its own: when it is the token, its steps are heard, and the token learns that it has landed.</summary>
public sealed class BoardTokenAppearanceVisualProxy : AppearanceVisualProxy
{
    /// <summary>Not the figure's own, which is nearer.</summary>
    public override AppearanceVisual? Visual => Token;

    private BoardTokenAppearanceVisual? Token => Owner.GetAbove<BoardTokenAppearanceVisual>();

    [AnimatorEvent]
    public void FootStep() => Token?.Owner.AddRequiredFootstepSounds()?.Play();

    [AnimatorEvent]
    public void SpawnComplete() => Token?.SpawnComplete();
}
