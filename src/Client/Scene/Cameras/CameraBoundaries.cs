namespace MORV.Client;

/// <summary>The part of the table that a camera may show, and how far it may zoom. Defined in <c>content/cameras</c>.</summary>
[CreateETLObjectType("cameraboundaries")]
public sealed class CameraBoundaries : TemplateObject
{
    /// <summary>The range along each pan axis in which the view comes to rest.</summary>
    public Vector2 m_horizontalBounds = new(0, 100), m_verticalBounds = new(0, 100);

    /// <summary>The range along each pan axis that a drag can't leave.</summary>
    private Vector2 m_horizontalMaxBounds = new(-5, 105), m_verticalMaxBounds = new(-5, 105);

    /// <summary>The limits that pinching and the wheel can't exceed.</summary>
    private readonly float m_fovAbsoluteMin = 6, m_fovAbsoluteMax = 21;

    /// <summary>The range to which the zoom returns if it ends outside it.</summary>
    public float m_fovMin = 8, m_fovMax = 19;

    public Vector2 HorizontalBounds => m_horizontalBounds;
    public Vector2 VerticalBounds => m_verticalBounds;
    public Vector2 HorizontalMaxBounds => m_horizontalMaxBounds;
    public Vector2 VerticalMaxBounds => m_verticalMaxBounds;
    public float FOVAbsoluteMin => m_fovAbsoluteMin;
    public float FOVAbsoluteMax => m_fovAbsoluteMax;
    public float FOVMin => m_fovMin;
    public float FOVMax => m_fovMax;

    /// <summary>Returns a copy whose bounds are relative to the edges of an area.</summary>
    public CameraBoundaries Around(Rect area)
    {
        var across = new Vector2(area.X, area.X + area.Width);
        var along = new Vector2(area.Y, area.Y + area.Height);
        var copy = (CameraBoundaries)MemberwiseClone();
        copy.m_horizontalBounds = across + m_horizontalBounds;
        copy.m_horizontalMaxBounds = across + m_horizontalMaxBounds;
        copy.m_verticalBounds = along + m_verticalBounds;
        copy.m_verticalMaxBounds = along + m_verticalMaxBounds;
        return copy;
    }

    public override void Check(ContentReport report)
    {
        if (m_fovAbsoluteMin > m_fovMin || m_fovMin > m_fovMax || m_fovMax > m_fovAbsoluteMax)
            report.Error(this, nameof(m_fovMin), "must not exceed m_fovMax, and both must lie within the absolute limits");
    }
}
