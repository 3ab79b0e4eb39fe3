namespace MORV.Client;

/// <summary>The screen after the last board of the story was completed. It shows all places side by side.</summary>
public sealed class CampaignCompleteUI : BoardCompleteUI
{
    [FromLayout] private readonly List<Image> m_boards = [];

    protected override void Refresh()
    {
        base.Refresh();
        var session = Game.GameSession;
        foreach (var (index, picture) in m_boards.Index())
        {
            var board = session.Loader.LoadAsset<BoardTemplate>(session.BoardSettings.CampaignBoardTIDs.ElementAtOrDefault(index));
            picture.Owner.IsActive = false;
            picture.ApplySprite(board?.Appearance?.SpriteTID ?? tid.NULL);
        }
    }
}
