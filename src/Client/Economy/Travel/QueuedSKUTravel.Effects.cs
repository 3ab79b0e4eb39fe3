namespace MORV.Client;

// The flight itself: an amount is divided among several effects, and each adds its share when it arrives.
internal sealed partial class QueuedSKUTravel
{
    private static MORVUISettings Settings => MORVUISettings.Instance;

    public static int GetTravelEffect(MORVDisplayInfo displayInfo, SKUTravelData travel) =>
        travel.TravelEffectOverrideTID != tid.NULL ? travel.TravelEffectOverrideTID
        : displayInfo.TravelEffectTID != tid.NULL ? displayInfo.TravelEffectTID
        : Settings.SKUTravelEffectTID;

    public IEnumerator StartTravelEffects(
        SKUTravelData travel, MORVDisplayInfo displayInfo, Vector2 floatOffset, int count, SceneObject origin)
    {
        var (style, parent, lowest, highest) = GetStartArea(travel, origin);
        var values = MadlibBlock.With("AMT", travel.TotalAmount);
        FloatTextUI.OpenUI(displayInfo, CameraHelpers.CameraOf(origin), floatOffset, origin, CombatPlaySpeed.OneX, values);

        var effectTID = GetTravelEffect(displayInfo, travel);
        PrefillHelper.CacheAndPrefill(effectTID, count);
        var (share, remainder) = Math.DivRem(travel.QueuedAmount, count);
        for (var i = 0; i < count && !travel.IsComplete; i++)
        {
            var start = Vector3.Lerp(lowest, highest, new Vector3(VisualRandom.Shared.NextSingle(), VisualRandom.Shared.NextSingle(), 0));
            // On a hidden canvas an effect would never arrive, and its share would be held back for ever.
            var effect = !parent.IsActiveInScene ? null : TravelEffect.CreateEffect(
                effectTID, style, parent, start, travel.TravelTarget, TravelEffect.OWN_TIME, TravelEffectComplete,
                count == 1 ? TravelEffect.ANY_PATH : i);
            if (effect is null)
            {
                Abort(other => other == travel);
                RaiseDropped(travel.Reason);
                yield break;
            }

            // The text with the amount must be readable above the flying pictures.
            if (parent == UICanvas.GetUICanvas(SKUTravel.CANVAS)!.Owner)
                effect.Owner.SiblingIndex = 0;
            (effect as SKUTravelEffect)?.Initialize(displayInfo, EffectCreatesSubEntry);
            travel.StartTravel(i == 0 ? share + remainder : share, effect);
            RaiseQueue(travel.Reason);

            var interval = Settings.ItemTravelEffectInterval;
            Timer pause = effect.Pausable ? new TimerPausable(interval) : new TimerAbsolute(interval);
            pause.Reset();
            while (!pause.ShouldFire)
                yield return Wait.Frame;
        }
    }

    public void TravelEffectComplete(TravelEffect effect)
    {
        var reached = effect.Target;
        if (m_traveling.FindLast(travel => travel.EndTravel(effect)) is { IsComplete: true } complete)
        {
            m_traveling.Remove(complete);
            complete.CompleteCallback?.Invoke(sku, complete.Reason);
        }
        RaiseCurrency(reached);
    }

    /// <summary>The canvas on which the effects fly. On the game's own canvas, this is the layer above all screens but below the system's.</summary>
    private static SceneObject GetEffectCanvas(SceneObject it)
    {
        var canvas = UICanvas.GetUICanvas(SKUTravel.CANVAS)!;
        var root = Canvas.Above(it, root: true);
        return root is null || root == Canvas.Above(canvas.Owner, root: true) ? canvas.Owner : root.Owner;
    }

    private bool TryFly(string reason, SceneObject? origin, int amount, Vector2 floatOffset, Action<string, string>? callback)
    {
        var target = m_travelTargets.FirstOrDefault()
            ?? (UsesCurrencyTravelTarget ? SKUTravel.FallbackCurrencyTravelTarget : SKUTravel.FallbackItemTravelTarget);
        if (TravelableSku is not { } creator || !origin.Alive() || !target.Alive())
            return false;

        var count = Math.Min(amount, creator.GetMaxEffectCount(Session, amount, Settings.SKUDefaulyMaxTravelEffects));
        if (count <= 0 || creator.CreateDisplayInfoForTravelEffect(Session, amount) is not [MORVDisplayInfo displayInfo, ..])
            return false;

        var travel = new SKUTravelData(
            reason, target, m_parentTargets.FirstOrDefault(), amount, creator.GetOverrideTravelEffectTID(Session), callback);
        m_traveling.Add(travel);
        if (GameObjectPool.GetSourceAssetForPool<SKUTravelEffect>(GetTravelEffect(displayInfo, travel)) is { } effect)
            creator.CacheExtraVisuals(Session, displayInfo, count, effect.PrefillEntries);
        travel.Launching = Runnable.Run(StartTravelEffects(travel, displayInfo, floatOffset, count, origin), $"{target.InstanceId}");
        return true;
    }

    /// <summary>
    /// Returns the area in which the effects start: the whole box of a widget, or the point where an object on the table appears on the
    /// screen.
    /// </summary>
    private static (TravelStyle Style, SceneObject Parent, Vector3 Lowest, Vector3 Highest) GetStartArea(
        SKUTravelData travel, SceneObject origin)
    {
        if (origin.Box is { } box)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            box.WorldCorners(corners);
            return (new(), GetEffectCanvas(origin), corners[0], corners[2]);
        }

        var canvas = GetEffectCanvas(travel.ParentTarget ?? travel.TravelTarget!);
        var mode = travel.ParentTarget is null ? TravelStyle.TransformMode.CopyAnchored : TravelStyle.TransformMode.Anchored;
        var style = new TravelStyle(mode) { Cam = Camera.Main, CanvasRectTransform = canvas.Box };
        var point = new Vector3(CameraHelpers.WorldToCanvas(style.Cam, origin.Position, canvas.Box), 0);
        return (style, canvas, point, point);
    }
}
