namespace MORV.Client;

/// <summary>A bar that shows how far something has come.</summary>
public sealed class Meter : Component
{
    private readonly Image m_fill = null!;
    private readonly Color m_color = new(1, 1, 1);

    private Routine? m_filling;

    public float Fill => m_fill.Fill;

    public void SetFill(float fill)
    {
        m_filling?.Cancel();
        m_fill.Fill = Math.Clamp(fill, 0, 1);
    }

    public void AnimateTo(float fill, float seconds = 0.6f)
    {
        var (from, to) = (Fill, Math.Clamp(fill, 0, 1));
        SetFill(to);
        if (IsLive && from != to)
            m_filling = StartRoutine(Run());

        IEnumerator Run()
        {
            try
            {
                m_fill.Fill = from;
                yield return Smooth.Over(seconds, t => m_fill.Fill = Smooth.Step(from, to, t));
            }
            finally
            {
                m_fill.Fill = to;
            }
        }
    }

    protected override void OnCreated() => m_fill.Color = m_color;
}
