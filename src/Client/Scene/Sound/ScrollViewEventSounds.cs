namespace MORV.Client;

/// <summary>Makes the <see cref="ScrollView"/> on the same object tick while its content moves.</summary>
public sealed class ScrollViewEventSounds : Component
{
    [FromLayout] private readonly GlobalSoundGroup? m_sound;

    /// <summary>The distance between two ticks along each axis, or 0 for none.</summary>
    [FromLayout] private readonly Vector2 m_tickSpacing;

    /// <summary>Another name for <see cref="m_tickSpacing"/>.</summary>
    [FromLayout] private readonly Vector2 m_triggerDistanceThreshold;

    private Vector2 m_previousPos;

    private Vector2 TickSpacing => m_tickSpacing != Vector2.Zero ? m_tickSpacing : m_triggerDistanceThreshold;

    private ScrollView? Scroll => field ??= Owner.Get<ScrollView>();

    private Vector2? ContentPosition => Scroll?.Content?.Owner.LocalPosition.AsVector2();

    protected override void OnActivated()
    {
        Listen(Scroll, nameof(ScrollView.Moved), OnMoved);
        m_previousPos = ContentPosition ?? m_previousPos;
    }

    private void OnMoved(Vector2 scrolled)
    {
        if (ContentPosition is not { } position)
            return;
        for (var axis = 0; axis < 2; axis++)
        {
            var spacing = TickSpacing[axis];
            if (spacing > 0 && MathF.Floor(m_previousPos[axis] / spacing) != MathF.Floor(position[axis] / spacing))
                m_sound.Play();
        }
        m_previousPos = position;
    }
}
