namespace MORV.Client;

/// <summary>Shows a model's props by the name of their group, and removes them again. Animator events may call it too.</summary>
public sealed class AnimationPropHelper : Component
{
    /// <summary>
    /// The settings to merge. If several have a prop for the same group and node, or an animation or connected object of the same name, the
    /// first one counts.
    /// </summary>
    [FromLayout] private readonly List<int> m_propSettingsHierarchy = [];

    private readonly List<PropInfo> m_props = [];
    private readonly Dictionary<string, PropAnimationTrigger> m_namePropAnimsMap = [];
    private readonly OrderedDictionary<string, PropConnectedObject> m_nameConnectedObjectsMap = [];

    private float m_speed = 1;
    private bool m_initialized;

    /// <summary>While true, no props are shown.</summary>
    public bool MuteProps { get; set; }

    /// <summary>Where nodes are searched: the root of the layout to which the model belongs.</summary>
    public SceneObject ObjectRoot => field ??= Owner.GetAbove<TemplateID>()?.Owner ?? Owner;

    public void Initialize()
    {
        if (m_initialized)
            return;
        foreach (var settings in m_propSettingsHierarchy.Select(id => AssetCacher.Instance.CacheAsset<AnimationPropSettings>(id)))
        {
            if (settings is not null)
                Merge(settings);
        }
    }

    /// <summary>Shows the props of a group. Those that are already shown stay as they are.</summary>
    public void SpawnProps(string name)
    {
        if (!MuteProps && IsLive)
            Group(name).ForEach(info => info.Spawn(FindNode(info.PropSpawnInfo.m_parentName), m_speed, Owner.Layer));
    }

    public void DespawnProps(string name) => Group(name).ForEach(info => info.Despawn());

    public void DespawnAllProps() => m_props.ForEach(info => info.Despawn());

    public PropAnimationTrigger? GetPropAnimation(string name) => m_namePropAnimsMap.GetValueOrDefault(name);

    [PublicAPI]
    public void SetPropAnimation(string name)
    {
        if (GetPropAnimation(name) is { } animation)
            Group(animation.m_propName).ForEach(info => info.SpawnedObject?.SetAnimationTrigger(animation.m_animTriggerInfo));
    }

    [PublicAPI]
    public void EnableObject(string name) => EnableObject(name, true);

    [PublicAPI]
    public void DisableObject(string name) => EnableObject(name, false);

    public void EnableObject(string name, bool value)
    {
        if (m_nameConnectedObjectsMap.TryGetValue(name, out var connected))
            FindNode(connected.m_connectedObjectName)?.IsActive = value;
    }

    [PublicAPI]
    public void EnableAllObjects() => EnableObjects(true);

    [PublicAPI]
    public void DisableAllObjects() => EnableObjects(false);

    /// <summary>Stops at the first object whose node the model doesn't have.</summary>
    public void EnableObjects(bool value)
    {
        foreach (var connected in m_nameConnectedObjectsMap.Values)
        {
            if (FindNode(connected.m_connectedObjectName) is not { } node)
                return;
            node.IsActive = value;
        }
    }

    public void SetSpeed(float value)
    {
        if (value == m_speed)
            return;
        m_speed = value;
        m_props.ForEach(info => info.SpawnedObject?.SetSpeed(m_speed));
    }

    [PublicAPI]
    public void SetPausedState(bool paused) => m_props.ForEach(info => info.SpawnedObject?.SetPausedState(paused));

    [PublicAPI]
    public void InitializeFade(float startingValue) => m_props.ForEach(info => info.SpawnedObject?.InitializeFade(startingValue));

    /// <summary>Also keeps a model that has faded out from showing further props.</summary>
    [PublicAPI]
    public void UninitializeFade(float endingValue)
    {
        MuteProps = endingValue <= 0;
        m_props.ForEach(info => info.SpawnedObject?.UninitializeFade(endingValue));
    }

    [PublicAPI]
    public void DoFade(int sign) => m_props.ForEach(info => info.SpawnedObject?.DoFade(sign));

    /// <summary>Whether all props that are currently shown have faded out.</summary>
    [PublicAPI]
    public bool IsFadeOutComplete() => m_props.TrueForAll(static info => info.SpawnedObject?.IsFadeOutComplete() ?? true);

    [PublicAPI]
    public bool IsFadeInComplete() => m_props.TrueForAll(static info => info.SpawnedObject?.IsFadeInComplete() ?? true);

    protected override void OnCreated() => Initialize();

    protected override void OnDeactivated()
    {
        DespawnAllProps();
        m_speed = 1;
        MuteProps = false;
    }

    private void Merge(AnimationPropSettings settings)
    {
        m_initialized = true;
        foreach (var prop in settings.Props.Where(prop => prop.IsValid && !m_props.Exists(info => info.PropSpawnInfo.Equals(prop))))
            m_props.Add(new(prop));
        foreach (var animation in settings.PropAnims.Where(animation => animation.IsValid))
            m_namePropAnimsMap.TryAdd(animation.m_propAnimName, animation);
        foreach (var connected in settings.ConnectedObjects.Where(connected => connected.IsValid))
            m_nameConnectedObjectsMap.TryAdd(connected.m_name, connected);
    }

    private List<PropInfo> Group(string name) => m_props.FindAll(info => info.PropSpawnInfo.ObjectName == name.ToLowerInvariant());

    private SceneObject? FindNode(string name) =>
        ObjectRoot.Find(name, ignoreCase: true) ?? ObjectRoot.Find($"{name}(Clone)", ignoreCase: true);

    /// <summary>One entry of a group, with its prop while that is shown.</summary>
    private sealed class PropInfo(PropSpawnInfo propSpawnInfo)
    {
        public PropSpawnInfo PropSpawnInfo => propSpawnInfo;

        public AnimationProp? SpawnedObject { get; private set; }

        public void Spawn(SceneObject? node, float speed, int layer)
        {
            if (SpawnedObject is not null || node is null)
                return;
            var parent = propSpawnInfo.m_anchoring == PropAnchoring.Parent ? node : null;
            if (GameObjectPool.GetFromPool<AnimationProp>(propSpawnInfo.m_propTID, parent) is not { } prop)
                return;

            SpawnedObject = prop;
            prop.SetLayer(layer, force: false);

            // A prop that isn't attached keeps the rotation and scale of its layout.
            if (parent is null)
                prop.Owner.Position = node.Position;
            else
                prop.Owner.ResetPlacement();
            prop.Owner.IsActive = true;
            prop.Owner.Get<EffectHelper>()?.OnEffectEnd += OnEffectEnd;
            prop.SetSpeed(speed);
        }

        public void Despawn() => GameObjectPool.ReleaseToPool(LetGo());

        /// <summary>Only forgets the prop, because the effect returns to its pool by itself.</summary>
        private void OnEffectEnd(EffectHelper effect) => LetGo();

        private AnimationProp? LetGo()
        {
            var prop = SpawnedObject.OrNone();
            SpawnedObject = null;
            prop?.Owner.Get<EffectHelper>()?.OnEffectEnd -= OnEffectEnd;
            prop?.Owner.Get<Animator>()?.Enabled = true;
            return prop;
        }
    }
}
