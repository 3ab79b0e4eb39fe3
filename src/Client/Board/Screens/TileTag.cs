namespace MORV.Client;

/// <summary>A paper tag over a tile: it names the one that the token is bound for, and explains the one under the pointer.</summary>
public sealed class TileTag : AttachedToWorldObjectUI
{
    private readonly Label m_nameText = null!;
    private readonly Label m_descriptionText = null!;

    private BoardStepProcessor? m_processor;
    private (TileTemplate?, bool) m_shown;

    public void Initialize(BoardStepProcessor processor) => m_processor = processor;

    protected override void OnDeactivated() => m_processor = null;

    protected override void OnFrame()
    {
        var isExplaining = m_processor is { IsProcessing: false };
        var tile = m_processor?.Visual is not { IsLive: true } board ? null
            : !isExplaining ? board.Goal
            : Ui.IsOverWidget(InputSystem.STANDARD_TOUCH_ID) ? null
            : board.TileAt(Input.MousePosition);
        var kind = AssetCacher.Instance.CacheAsset<DescriptorTemplate>(tile?.Tile.DisplayDescriptorTID ?? tid.NULL);
        m_attached!.Owner.IsActive = kind is not null;
        if (tile is null || kind is null)
            return;

        if (m_shown != (tile.Tile.Template, isExplaining))
        {
            m_shown = (tile.Tile.Template, isExplaining);
            m_nameText.SetText(kind.DisplayName);
            m_descriptionText.SetText(kind.Description);
            m_descriptionText.Owner.IsActive = isExplaining && kind.Description is not null;
        }

        var above = new Vector3(0, tile.FaceOffOpponent is null ? 0.1f : 1.3f, 0.35f);
        Init(tile, above, m_processor!.Visual!.Camera);
    }
}
