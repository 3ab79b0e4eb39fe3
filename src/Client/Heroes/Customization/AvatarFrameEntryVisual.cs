namespace MORV.Client;

/// <summary>A frame. One that goes with a season says so.</summary>
public sealed class AvatarFrameEntryVisual : PlayerCustomizationOptionEntryVisual
{
    public const int NO_SEASON = -1;

    private readonly Label? m_seasonalLabel;

    /// <summary>The player's picture: a frame is chosen for what is in it.</summary>
    private readonly Image? m_playerAvatarImage;

    public override void Refresh()
    {
        base.Refresh();
        m_seasonalLabel?.Owner.IsActive = OptionTemplate is { m_expirationRequirementsTID: not tid.NULL };
        m_playerAvatarImage?.ApplySprite(MORVUserManager.GetPlayerAvatarInfo(Session.AvatarCustomizationOptionTID)?.GetAvatarSpriteTID() ?? tid.NULL);
    }

    /// <summary>The season that the frame lasts until. Only the first condition is looked at.</summary>
    public int GetExpirationSeasonIndex() =>
        AssetCacher.Instance.CacheAsset<RequirementListTemplate>(OptionTemplate?.m_expirationRequirementsTID ?? tid.NULL)
            ?.Requirements.FirstOrDefault() is CurrentTournamentSeasonIndexRequirement season
                ? season.m_numericValue
                : NO_SEASON;
}
