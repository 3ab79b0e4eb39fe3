namespace MORV.Client;

/// <summary>What the token is put together from: a layout, a hero or a figure in a pose, and an effect. Each may be missing.</summary>
/// <param name="TokenTID">The layout of the token with its base.</param>
/// <param name="ModelOptionTID">A hero, or a figure among the player's looks.</param>
public readonly record struct TokenLook(int TokenTID, int ModelPoseID, int ModelOptionTID, int ModelEffectTID)
{
    /// <summary>The board's own token for this stretch; else as the player chose it, with their first hero in place of none.</summary>
    public static TokenLook Of(BoardInstance board, int plainTokenTID)
    {
        var session = board.GameSession;
        if (board.GetOverridePlayerTokenVisualTID() is not tid.NULL and var own && own != session.BoardTokenBasePrefabTID)
            return new(own, 0, tid.NULL, tid.NULL);

        var model = session.BoardTokenModelTID;
        return new(
            session.BoardTokenBasePrefabTID is not tid.NULL and var chosen ? chosen : plainTokenTID, session.BoardTokenPose,
            model != tid.NULL ? model : session.Combatants.FirstOrDefault()?.CombatantTID ?? tid.NULL,
            session.BoardTokenEffectCustomizationOptionTID);
    }
}
