namespace MORV.Client;

/// <summary>What is held back of one SKU: waiting under its reasons, or on the way to a counter.</summary>
internal sealed class QueuedSKUTravel(SKUTravel owner, string sku)
{
    private readonly Dictionary<string, int> m_queued = [];
    private readonly List<SKUTravelData> m_traveling = [];
    private readonly List<SceneObject> m_travelTargets = [];

    public int TotalAmount => m_queued.Values.Sum() + m_traveling.Sum(travel => travel.Amount);

    public void Queue(string reason, int amount)
    {
        m_queued[reason] = m_queued.GetValueOrDefault(reason) + amount;
        owner.RaiseChanged(sku);
    }

    /// <param name="reason">Null: all of them.</param>
    /// <returns>Null: nothing flies.</returns>
    public Routine? StartTravel(string? reason, Vector2 start)
    {
        var (amount, session) = (Take(reason), GameManager.Session);
        if (amount > 0 && m_travelTargets is [.., var target]
            && session.ItemFactory.GetCreator(sku) is ITravelableSKU travels and ItemCreator creator
            && creator.CreateDisplayInfo(session, amount) is [MORVDisplayInfo picture, ..])
        {
            var most = MORVUISettings.Instance.m_skuDefaulyMaxTravelEffects;
            var count = Math.Clamp(travels.GetMaxEffectCount(session, amount, most), 1, amount);
            var travel = new SKUTravelData(target) { Amount = amount };
            m_traveling.Add(travel);
            return travel.Flight = owner.StartRoutine(Fly(travel, picture.SpriteTID, count, start));
        }
        if (amount != 0)
            owner.RaiseChanged(sku);
        return null;
    }

    /// <summary>Nothing is held back any more.</summary>
    public void Clear()
    {
        m_traveling.ToList().ForEach(travel => travel.Flight?.Cancel());
        if (Take(null) != 0)
            owner.RaiseChanged(sku);
    }

    public void AddTravelTarget(SceneObject target) => m_travelTargets.Add(target);

    public void RemoveTravelTarget(SceneObject target)
    {
        m_travelTargets.Remove(target);
        m_traveling.FindAll(travel => travel.Target == target).ForEach(travel => travel.Flight?.Cancel());
    }

    private int Take(string? reason)
    {
        var reasons = m_queued.Keys.Where(key => reason is null || key == reason).ToList();
        return reasons.Sum(key => m_queued.Remove(key, out var amount) ? amount : 0);
    }

    /// <summary>The amount is shared evenly among the pictures; the first also carries the remainder.</summary>
    private IEnumerator Fly(SKUTravelData travel, int spriteTID, int count, Vector2 start)
    {
        var (share, remainder) = Math.DivRem(travel.Amount, count);
        var effects = new List<Routine?>();
        try
        {
            for (var i = 0; i < count; i++)
            {
                effects.Add(owner.StartRoutine(Carry(i == 0 ? share + remainder : share)));
                yield return Wait.RealSeconds(MORVUISettings.Instance.m_itemTravelEffectInterval);
            }
            yield return effects[^1];
        }
        finally
        {
            effects.ForEach(effect => effect?.Cancel());
            m_traveling.Remove(travel);
            owner.RaiseChanged(sku);
        }

        IEnumerator Carry(int amount)
        {
            yield return SKUTravelEffect.Fly(spriteTID, start, travel.Target);
            travel.Amount -= amount;
            owner.RaiseChanged(sku, travel.Target);
        }
    }

    private sealed class SKUTravelData(SceneObject target)
    {
        public SceneObject Target => target;

        /// <summary>What hasn't arrived yet.</summary>
        public int Amount { get; set; }

        public Routine? Flight { get; set; }
    }
}
