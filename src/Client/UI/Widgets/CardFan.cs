namespace MORV.Client;

/// <summary>Arranges its children like a hand of cards. If there are many, they are smaller and in several rows.</summary>
public sealed class CardFan : Component
{
    private const int MAX_ROWS = 4;
    private const float TILT = 4;
    private const float SAG = 9;
    private const float MIDDLE_SCALE = 1.18f;
    private const float SECONDS = 0.42f;

    /// <summary>The space for one card.</summary>
    [FromLayout] private readonly Vector2 m_cell;

    /// <summary>The point from which the cards are dealt, relative to the centre.</summary>
    [FromLayout] private readonly Vector2 m_pile;

    /// <summary>The seconds before the first card, so that the player sees where the cards will come from.</summary>
    [FromLayout] private readonly float m_pause;

    /// <summary>The seconds between two cards.</summary>
    [FromLayout] private readonly float m_stagger;

    public void Deal()
    {
        CancelRoutines();
        var cards = Owner.Children;
        if (cards.Count == 0)
            return;
        var (rowCount, scale) = LargestCards(cards.Count);
        var rows = cards.Chunk(RowLength(cards.Count, rowCount)).ToList();
        foreach (var (y, row) in rows.Index())
        {
            foreach (var (x, card) in row.Index())
            {
                var step = x - (row.Length - 1) / 2f;
                var bend = rows.Count > 1 ? 0 : step * Math.Min(1, 5f / row.Length);
                var place = new Vector2(step * m_cell.X, ((rows.Count - 1) / 2f - y) * m_cell.Y - bend * bend * SAG) * scale;
                var size = scale * (step == 0 && rows.Count == 1 ? MIDDLE_SCALE : 1);
                var delay = m_pause + card.SiblingIndex * Math.Min(m_stagger, 1f / cards.Count);
                StartRoutine(Fly(card, delay, place, -bend * TILT, size));
            }
        }
    }

    private (int RowCount, float Scale) LargestCards(int count)
    {
        var room = Owner.Box!.Area;
        return Enumerable.Range(1, MAX_ROWS)
            .Select(rows => (
                RowCount: rows,
                Scale: Math.Min(1, Math.Min(room.Width / (RowLength(count, rows) * m_cell.X), room.Height / (rows * m_cell.Y)))))
            .MaxBy(way => way.Scale);
    }

    private static int RowLength(int count, int rows) => (int)Math.Ceiling(count / (double)rows);

    private IEnumerator Fly(SceneObject card, float delay, Vector2 place, float angle, float size)
    {
        Put(0);
        yield return Wait.Seconds(delay);
        AudioManager.PlaySound("card-deal");
        var settle = Theme.Curve("settle");
        yield return Smooth.Over(SECONDS, t => Put(settle.At(t)));

        void Put(float way)
        {
            card.Box!.AnchoredPosition = Vector2.Lerp(m_pile, place, way);
            card.Box.Alpha = way > 0 ? 1 : 0;
            card.LocalAngles = new(0, 0, angle * way);
            card.LocalScale = new(size * float.Lerp(0.2f, 1, way));
        }
    }
}
