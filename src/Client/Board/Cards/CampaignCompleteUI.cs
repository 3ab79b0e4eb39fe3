namespace MORV.Client;

/// <summary>The last board of the story has ended: all its places lie side by side, each on its feast day.</summary>
public sealed class CampaignCompleteUI : BoardCompleteUI
{
    private readonly List<Image> m_boards = [];

    protected override void Refresh()
    {
        base.Refresh();
        var session = Game.GameSession;
        foreach (var (index, picture) in m_boards.Index())
        {
            var board = session.Loader.LoadAsset<BoardTemplate>(session.BoardSettings.m_campaignBoardTIDs.ElementAtOrDefault(index));
            picture.Owner.IsActive = false;
            picture.ApplySprite((board?.m_completedAppearance ?? board?.m_appearance)?.SpriteTID ?? tid.NULL);
        }
    }
}
