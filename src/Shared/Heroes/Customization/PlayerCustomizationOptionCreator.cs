namespace MORV.Shared;

/// <summary>
/// The creator of an option for profile or token. It is acquired once, and is new until the player has looked at it.
/// </summary>
public sealed class PlayerCustomizationOptionCreator : DefinitionCreator, ITravelableSKU
{
    [TemplateIDField(typeof(PlayerCustomizationOptionTemplate), Required = true)] public int m_optionTID;

    public override int TemplateTID => m_optionTID;

    public int GetMaxEffectCount(GameSession session, int skuAmount, int usualMax) => Math.Min(skuAmount, 1);

    public override void Grant(GrantContext work, int amount)
    {
        if (work.Session.UserSaveData.HasCustomizationOptionBeenAcquired(m_optionTID))
            return;
        work.Changes.Apply(new UserSaveModification_CustomizationOptionAcquired { OptionTID = m_optionTID, Source = work.Source });

        var option = work.Session.Loader.Require<PlayerCustomizationOptionTemplate>(m_optionTID);
        var unseen = work.Session.AlertsSaveData.ToModifications();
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
        work.Changes.Apply(alerts);
    }
}
