namespace MORV.Client;

/// <summary>The layouts that the token is put together from.</summary>
public readonly record struct TokenLook(int TokenTID, int ModelTID, int EffectTID)
{
    /// <summary>The board's own token for this stretch; else the chosen hero or model, or the first hero that the player owns.</summary>
    public static TokenLook Of(BoardInstance board, int plainTokenTID)
    {
        if (board.GetOverridePlayerTokenVisualTID() is not tid.NULL and var own)
            return new(own, tid.NULL, tid.NULL);

        var session = board.GameSession;
        var model = Hero(session.UserSaveData.OverrideModelCombatantTID)
            ?? Option(session.GetCurrentOrDefaultCustomizationOptionForSlot(
                session.PlayerCustomizationSettings.m_boardTokenModelSlotTID))?.Appearance
            ?? Hero(session.Combatants.FirstOrDefault()?.CombatantTID ?? tid.NULL);
        var effect = Option(session.BoardTokenEffectCustomizationOptionTID)?.m_type as PlayerCustomizationOptionTypeBoardTokenEffect;
        return new(plainTokenTID, model?.VisualTID ?? tid.NULL, effect?.m_effectTID ?? tid.NULL);

        AppearanceComponent? Hero(int heroTID) => session.Loader.LoadAsset<CombatantTemplate>(heroTID)?.m_appearance;

        PlayerCustomizationOptionTemplate? Option(int optionTID) => session.Loader.LoadAsset<PlayerCustomizationOptionTemplate>(optionTID);
    }
}
