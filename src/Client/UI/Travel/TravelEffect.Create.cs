namespace MORV.Client;

public partial class TravelEffect
{
    /// <summary>As travel time: the effect calculates it from the distance.</summary>
    public const float OWN_TIME = -1;

    /// <summary>As path index: a random path. Other values that are too large wrap around.</summary>
    public const int ANY_PATH = -1;

    /// <summary>Creates an effect that flies to an object and follows it. If the layout is unsuitable, the default one is used.</summary>
    /// <param name="callback">Called once, when the effect arrives or is removed before that.</param>
    public static T? CreateEffect<T>(
        int effectTID, TravelStyle? style, SceneObject? parent, Vector3 startPos, SceneObject? target, float travelTime = OWN_TIME,
        Action<TravelEffect>? callback = null, int pathIndex = ANY_PATH) where T : TravelEffect
    {
        if (effectTID == tid.NULL || style is null || !target.Alive() || !parent.Alive())
            return null;

        var effect = GameObjectPool.GetFromPool<T>(effectTID, parent)
            ?? GameObjectPool.GetFromPool<T>(MORVUISettings.Instance.SKUTravelEffectTID, parent);
        style.SetTarget(target);
        effect?.Launch(style, startPos, travelTime, callback, pathIndex);
        return effect;
    }

    /// <summary>Creates an effect that flies to a fixed point.</summary>
    public static T? CreateEffect<T>(
        int effectTID, TravelStyle? style, SceneObject? parent, Vector3 startPos, Vector3 targetPos, float travelTime = OWN_TIME,
        Action<TravelEffect>? callback = null, int pathIndex = ANY_PATH) where T : TravelEffect
    {
        if (effectTID == tid.NULL || style is null)
            return null;

        var effect = GameObjectPool.GetFromPool<T>(effectTID, parent);
        style.SetTarget(targetPos);
        effect?.Launch(style, startPos, travelTime, callback, pathIndex);
        return effect;
    }

    public static TravelEffect? CreateEffect(
        int effectTID, TravelStyle? style, SceneObject? parent, Vector3 startPos, SceneObject? target, float travelTime = OWN_TIME,
        Action<TravelEffect>? callback = null, int pathIndex = ANY_PATH) =>
        CreateEffect<TravelEffect>(effectTID, style, parent, startPos, target, travelTime, callback, pathIndex);

    [PublicAPI]
    public static TravelEffect? CreateEffect(
        int effectTID, TravelStyle? style, SceneObject? parent, Vector3 startPos, Vector3 targetPos, float travelTime = OWN_TIME,
        Action<TravelEffect>? callback = null, int pathIndex = ANY_PATH) =>
        CreateEffect<TravelEffect>(effectTID, style, parent, startPos, targetPos, travelTime, callback, pathIndex);

    private void Launch(TravelStyle style, Vector3 startPos, float travelTime, Action<TravelEffect>? callback, int pathIndex)
    {
        Owner.Flags = Owner.Parent?.Flags & (ObjectFlags.NotSaved | ObjectFlags.NotSavedInBuild) ?? ObjectFlags.None;
        Transform.ResetPlacement();
        var flightStyle = style.SetInitialPosition(Transform, startPos);
        Owner.IsActive = true;
        Init(flightStyle, travelTime, callback, pathIndex);
    }
}
