namespace MORV.Shared;

/// <summary>
/// Grants a customization option for the profile or the token. An option can only be acquired once, and counts as new until the player has
/// looked at it.
/// </summary>
public sealed class PlayerCustomizationOptionCreator : DefinitionCreator, ITravelableSKU
{
    [TemplateIDField(typeof(PlayerCustomizationOptionTemplate), Required = true)] private readonly int m_optionTID;

    public override int TemplateTID => m_optionTID;

    public int GetMaxEffectCount(GameSession session, int skuAmount, int usualMax) => Math.Min(skuAmount, 1);

    public override void Grant(GrantContext context, int amount)
    {
        if (context.Session.UserSaveData.HasCustomizationOptionBeenAcquired(m_optionTID))
            return;
        context.Changes.Apply(new UserSaveModification_CustomizationOptionAcquired { OptionTID = m_optionTID, Source = context.Source });

        var option = context.Session.Loader.Require<PlayerCustomizationOptionTemplate>(m_optionTID);
        var unseen = context.Session.AlertsSaveData.ToModifications();
        List<int> With(List<int>? ids) => [.. ids ?? [], m_optionTID];
        AlertsModifications alerts = option.m_type switch
        {
            PlayerCustomizationOptionTypeAvatar =>
                new() { UnseenAvatarKeys = [.. unseen.UnseenAvatarKeys ?? [], option.GetAvatarKey()] },
            PlayerCustomizationOptionTypeAvatarFrame => new() { UnseenAvatarFrameTIDs = With(unseen.UnseenAvatarFrameTIDs) },
            PlayerCustomizationOptionTypePlayerTitle => new() { UnseenPlayerTitleTIDs = With(unseen.UnseenPlayerTitleTIDs) },
            PlayerCustomizationOptionTypeBoardDie => new() { UnseenBoardDieTIDs = With(unseen.UnseenBoardDieTIDs) },
            PlayerCustomizationOptionTypeBoardTokenBase => new() { UnseenTokenBaseTIDs = With(unseen.UnseenTokenBaseTIDs) },
            PlayerCustomizationOptionTypeBoardTokenEffect => new() { UnseenTokenEffectTIDs = With(unseen.UnseenTokenEffectTIDs) },
            _ => new() { UnseenTokenModelTIDs = With(unseen.UnseenTokenModelTIDs) },
        };
        context.Changes.Apply(alerts);
    }
}
