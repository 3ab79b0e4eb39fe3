namespace MORV.Client;

// The speakers and items on the stage.
public partial class DialogueManager
{
    /// <summary>All speakers that were loaded for this dialogue, by their ids.</summary>
    private readonly Dictionary<int, DialogueSpeaker> m_speakers = [];

    private readonly Dictionary<DialogueSpeakerID, DialogueSpeaker?> m_currentSpeakers = [];
    private readonly Dictionary<DialogueSpeaker, DialogueModel?> m_modelStates = [];

    /// <summary>The figures that are fading in to replace others.</summary>
    private readonly Dictionary<DialogueSpeaker, DialogueModel?> m_replaceModelStates = [];

    private readonly Dictionary<int, DialogueSceneItem> m_sceneItems = [];
    private readonly List<int> m_cleanUpRemoveSceneItems = [];

    public DialogueSpeaker? GetSpeaker(int speakerTID) => m_speakers.GetValueOrDefault(speakerTID);

    public void SetSpeaker(int speakerTID, DialogueSpeaker speaker) => m_speakers[speakerTID] = speaker;

    public DialogueSpeaker? GetCurrentSpeaker(DialogueSpeakerID position) => m_currentSpeakers.GetValueOrDefault(position);

    public void SetCurrentSpeaker(DialogueSpeakerID position, DialogueSpeaker? speaker) => m_currentSpeakers[position] = speaker;

    public void RemoveCurrentSpeaker(DialogueSpeakerID position) => m_currentSpeakers.Remove(position);

    /// <summary>Returns None if the speaker isn't on the stage.</summary>
    public DialogueSpeakerID GetCurrentIDForSpeaker(DialogueSpeaker speaker) =>
        DialogueSpeakerID.All.FirstOrDefault(position => GetCurrentSpeaker(position) == speaker);

    public void AddSceneItem(int itemTID, DialogueSceneItem item) => m_sceneItems[itemTID] = item;

    public DialogueSceneItem? GetSceneItem(int itemTID) => m_sceneItems.GetValueOrDefault(itemTID).OrNone();

    public bool AreSceneItemsShown() => m_sceneItems.Values.All(item => !item.Alive() || item.ItemState == SceneItemState.Shown);

    public IReadOnlyCollection<DialogueSpeaker> GetModelStateKeys() => m_modelStates.Keys;

    public DialogueModel? GetModelState(DialogueSpeaker? speaker) => ModelOf(speaker, m_modelStates);

    /// <summary>If the speaker already had another figure, for example at another place, that returns to its pool.</summary>
    public void SetModelState(DialogueSpeaker speaker, DialogueModel? model)
    {
        if (GetModelState(speaker) is { } before && before != model)
            GameObjectPool.ReleaseToPool(before.Owner);
        m_modelStates[speaker] = model;
    }

    public void RemoveModelState(DialogueSpeaker speaker) => m_modelStates.Remove(speaker);

    [PublicAPI]
    public IReadOnlyCollection<DialogueSpeaker> GetReplaceModelStateKeys() => m_replaceModelStates.Keys;

    public DialogueModel? GetReplaceModelState(DialogueSpeaker? speaker) => ModelOf(speaker, m_replaceModelStates);

    public void SetReplaceModelState(DialogueSpeaker speaker, DialogueModel? model) => m_replaceModelStates[speaker] = model;

    public void RemoveReplaceModelState(DialogueSpeaker speaker) => m_replaceModelStates.Remove(speaker);

    public bool IsModelStateAnimating(DialogueSpeaker speaker) => GetModelState(speaker)?.IsAnimating == true;

    public bool IsReplaceModelStateAnimating(DialogueSpeaker speaker) => GetReplaceModelState(speaker)?.IsAnimating == true;

    /// <summary>Puts a speaker on the stage. If there is no figure for the outfit, they are only heard.</summary>
    /// <param name="overrideOutfitName">Empty for the speaker's usual outfit.</param>
    /// <returns>False if there is no such speaker.</returns>
    public virtual bool LoadSpeaker(int speakerTID, DialogueSpeakerID position, string overrideOutfitName, bool moveInSpeaker)
    {
        if (AssetCacher.Instance.CacheAsset<DialogueSpeaker>(speakerTID) is not { } speaker)
            return false;

        SetSpeaker(speakerTID, speaker);
        SetCurrentSpeaker(position, speaker);
        if (MakeModel(ModelOf(speaker, overrideOutfitName)) is not { } model)
            return true;

        SetModelState(speaker, model);
        AnchorSpeaker(position, model.Owner);
        model.Owner.IsActive = true;
        if (moveInSpeaker)
            MoveSpeakerIn(position, moveIn: true);
        return true;
    }

    /// <summary>Prepares a speaker who stays invisible until the place is free.</summary>
    /// <returns>Null if there is no such speaker, or if the figure of their outfit is missing.</returns>
    internal DialogueSpeaker? PrepareSpeaker(int speakerTID, DialogueSpeakerID position, string overrideOutfitName)
    {
        if (AssetCacher.Instance.CacheAsset<DialogueSpeaker>(speakerTID) is not { } speaker)
            return null;

        if (ModelOf(speaker, overrideOutfitName) is var modelTID and not tid.NULL)
        {
            if (MakeModel(modelTID) is not { } model)
                return null;
            SetModelState(speaker, model);
            AnchorSpeaker(position, model.Owner);
        }
        SetSpeaker(speakerTID, speaker);
        return speaker;
    }

    /// <summary>Returns a figure that is still inactive, or null if there is none with this id.</summary>
    internal static DialogueModel? MakeModel(int modelTID)
    {
        PrefillHelper.CacheAndPrefill(modelTID, 1);
        var model = GameObjectPool.GetFromPool<DialogueModel>(modelTID);
        model?.SetDefaultPosition();
        return model;
    }

    /// <summary>Returns the layout of the figure, or 0 if the outfit has none.</summary>
    internal int ModelOf(DialogueSpeaker speaker, string overrideOutfitName) =>
        speaker.GetModelTIDForState(overrideOutfitName != "" ? overrideOutfitName : GetOutfitForSpeaker(speaker));

    /// <summary>Returns the speaker's figure to its pool, if there is one.</summary>
    internal void ReturnModel(DialogueSpeaker? speaker)
    {
        if (speaker is null)
            return;
        GameObjectPool.ReleaseToPool(GetModelState(speaker)?.Owner);
        RemoveModelState(speaker);
    }

    /// <summary>Returns null for the usual outfit.</summary>
    protected virtual string? GetOutfitForSpeaker(DialogueSpeaker speaker) => null;

    private static DialogueModel? ModelOf(DialogueSpeaker? speaker, Dictionary<DialogueSpeaker, DialogueModel?> models) =>
        speaker is null ? null : models.GetValueOrDefault(speaker).OrNone();

    /// <returns>True if the figures are still fading, or have only returned to their pools in this frame.</returns>
    private static bool CleanUpModelStates(Dictionary<DialogueSpeaker, DialogueModel?> models)
    {
        if (models.Count == 0)
            return false;
        if (models.Values.Any(model => model.OrNone()?.IsAnimating == true))
            return true;

        foreach (var model in models.Values)
            GameObjectPool.ReleaseToPool(model.OrNone()?.Owner);
        models.Clear();
        return true;
    }

    /// <returns>True if there were any left.</returns>
    private bool CleanSceneItems()
    {
        if (m_sceneItems.Count == 0)
            return false;

        foreach (var (itemTID, item) in m_sceneItems)
        {
            if (!item.Alive() || item.ItemState == SceneItemState.Hidden)
                m_cleanUpRemoveSceneItems.Add(itemTID);
            else if (item.ItemState == SceneItemState.Shown)
                item.Hide();
        }
        m_cleanUpRemoveSceneItems.ForEach(itemTID => m_sceneItems.Remove(itemTID));
        m_cleanUpRemoveSceneItems.Clear();
        return true;
    }
}
