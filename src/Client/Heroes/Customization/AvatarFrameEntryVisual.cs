namespace MORV.Client;

/// <summary>A frame for the player's picture. It is marked if it is only available for a season.</summary>
public sealed class AvatarFrameEntryVisual : PlayerCustomizationOptionEntryVisual
{
    public const int NO_SEASON = -1;

    [FromLayout] private readonly Label? m_seasonalLabel;

    /// <summary>The player's picture, which is shown so that the player can see how the frame suits it.</summary>
    [FromLayout] private readonly Image? m_playerAvatarImage;

    public override void Refresh()
    {
        base.Refresh();
        m_seasonalLabel?.Owner.IsActive = OptionTemplate is { m_expirationRequirementsTID: not tid.NULL };
        m_playerAvatarImage?.ApplySprite(MORVUserManager.GetPlayerAvatarInfo(Session.AvatarCustomizationOptionTID)?.GetAvatarSpriteTID() ?? tid.NULL);
    }

    /// <summary>Returns the season up to which the frame is available. Only the first requirement is considered.</summary>
    public int GetExpirationSeasonIndex() =>
        AssetCacher.Instance.CacheAsset<RequirementListTemplate>(OptionTemplate?.m_expirationRequirementsTID ?? tid.NULL)
            ?.Requirements.FirstOrDefault() is CurrentTournamentSeasonIndexRequirement season
                ? season.m_numericValue
                : NO_SEASON;
}
