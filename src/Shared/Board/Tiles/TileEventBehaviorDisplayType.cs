namespace MORV.Shared;

/// <summary>How a blockade looks while it stands, and when it falls.</summary>
public abstract class TileEventBehaviorDisplayType : PolymorphicObject
{
    public virtual bool IsDataValid() => true;
}

/// <summary>One effect on the tile while it is blocked, another once when it opens.</summary>
public sealed class DefaultTileEventBehaviorDisplayType : TileEventBehaviorDisplayType
{
    [TemplateIDField] public int m_blockadeVFXTID;
    [TemplateIDField] public int m_resolvedVFXTID;
}

/// <summary>An enemy stands on the tile and turns to the player.</summary>
public class AnimatedFaceOffDisplayType : TileEventBehaviorDisplayType
{
    [TemplateIDField] public int m_opponentVisualTID;
    public string m_idleTrigger = "";
    public string m_faceOffTrigger = "";
    public string m_defeatTrigger = "";

    public override bool IsDataValid() => m_opponentVisualTID != 0;
}
