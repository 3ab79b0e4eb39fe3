namespace MORV.Shared;

/// <summary>How a blockade is displayed, and what is shown when it opens.</summary>
public abstract class TileEventBehaviorDisplayType : PolymorphicObject
{
    public virtual bool IsDataValid() => true;
}

/// <summary>Shows one effect while the tile is blocked, and another when it opens.</summary>
public sealed class DefaultTileEventBehaviorDisplayType : TileEventBehaviorDisplayType
{
    [TemplateIDField] public int m_blockadeVFXTID;
    [TemplateIDField] public int m_resolvedVFXTID;
}

/// <summary>Shows an enemy on the tile, who turns to face the player.</summary>
public class AnimatedFaceOffDisplayType : TileEventBehaviorDisplayType
{
    [TemplateIDField] public int m_opponentVisualTID;
    public string m_idleTrigger = "";
    public string m_faceOffTrigger = "";
    public string m_defeatTrigger = "";

    public override bool IsDataValid() => m_opponentVisualTID != 0;
}
