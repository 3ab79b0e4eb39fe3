namespace MORV.Client;

/// <summary>The parts that make up the token: a layout, a hero or a figure in a pose, and an effect. Each may be missing.</summary>
/// <param name="TokenTID">The layout of the token with its base.</param>
/// <param name="ModelOptionTID">A hero, or one of the figures that the player can choose.</param>
public readonly record struct TokenLook(int TokenTID, int ModelPoseID, int ModelOptionTID, int ModelEffectTID)
{
    /// <summary>The board's own token, if it has one for this part of the road; otherwise the one that the player chose.</summary>
    public static TokenLook Of(BoardInstance board, int plainTokenTID)
    {
        var session = board.GameSession;
        if (board.GetOverridePlayerTokenVisualTID() is not tid.NULL and var own && own != session.BoardTokenBasePrefabTID)
            return new(own, 0, tid.NULL, tid.NULL);

        return new(
            session.BoardTokenBasePrefabTID is not tid.NULL and var chosen ? chosen : plainTokenTID, session.BoardTokenPose,
            session.BoardTokenModelTID, session.BoardTokenEffectCustomizationOptionTID);
    }
}
