namespace MORV.Client;

/// <summary>Beside a <see cref="ScrollView"/>: ticks as its content goes by.</summary>
public sealed class ScrollViewEventSounds : Component
{
    private readonly GlobalSoundGroup? m_sound;

    /// <summary>The way from one tick to the next, along each axis; 0: none.</summary>
    private readonly Vector2 m_tickSpacing;

    /// <summary>The same, as older layouts name it.</summary>
    private readonly Vector2 m_triggerDistanceThreshold;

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
