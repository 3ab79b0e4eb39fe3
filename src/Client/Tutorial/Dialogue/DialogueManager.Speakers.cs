namespace MORV.Client;

// Who and what is on the stage.
public partial class DialogueManager
{
    /// <summary>All that were loaded for this dialogue, by their ids.</summary>
    private readonly Dictionary<int, DialogueSpeaker> m_speakers = [];

    private readonly Dictionary<DialogueSpeakerID, DialogueSpeaker?> m_currentSpeakers = [];
    private readonly Dictionary<DialogueSpeaker, DialogueModel?> m_modelStates = [];

    /// <summary>The figures that fade in for others.</summary>
    private readonly Dictionary<DialogueSpeaker, DialogueModel?> m_replaceModelStates = [];

    private readonly Dictionary<int, DialogueSceneItem> m_sceneItems = [];
    private readonly List<int> m_cleanUpRemoveSceneItems = [];

    public DialogueSpeaker? GetSpeaker(int speakerTID) => m_speakers.GetValueOrDefault(speakerTID);

    public void SetSpeaker(int speakerTID, DialogueSpeaker speaker) => m_speakers[speakerTID] = speaker;

    public DialogueSpeaker? GetCurrentSpeaker(DialogueSpeakerID position) => m_currentSpeakers.GetValueOrDefault(position);

    public void SetCurrentSpeaker(DialogueSpeakerID position, DialogueSpeaker? speaker) => m_currentSpeakers[position] = speaker;

    public void RemoveCurrentSpeaker(DialogueSpeakerID position) => m_currentSpeakers.Remove(position);

    /// <summary>None: the speaker stands nowhere.</summary>
    public DialogueSpeakerID GetCurrentIDForSpeaker(DialogueSpeaker speaker) =>
        DialogueSpeakerID.All.FirstOrDefault(position => GetCurrentSpeaker(position) == speaker);

    public void AddSceneItem(int itemTID, DialogueSceneItem item) => m_sceneItems[itemTID] = item;

    public DialogueSceneItem? GetSceneItem(int itemTID) => m_sceneItems.GetValueOrDefault(itemTID).OrNone();

    public bool AreSceneItemsShown() => m_sceneItems.Values.All(item => !item.Alive() || item.ItemState == SceneItemState.Shown);

    public IReadOnlyCollection<DialogueSpeaker> GetModelStateKeys() => m_modelStates.Keys;

    public DialogueModel? GetModelState(DialogueSpeaker? speaker) => ModelOf(speaker, m_modelStates);

    /// <summary>A figure that the speaker had before, as at another place, goes back to its pool.</summary>
    public void SetModelState(DialogueSpeaker speaker, DialogueModel? model)
    {
        if (GetModelState(speaker) is { } before && before != model)
            GameObjectPool.ReleaseToPool(before.Owner);
        m_modelStates[speaker] = model;
    }

    public void RemoveModelState(DialogueSpeaker speaker) => m_modelStates.Remove(speaker);

    public IReadOnlyCollection<DialogueSpeaker> GetReplaceModelStateKeys() => m_replaceModelStates.Keys;

    public DialogueModel? GetReplaceModelState(DialogueSpeaker? speaker) => ModelOf(speaker, m_replaceModelStates);

    public void SetReplaceModelState(DialogueSpeaker speaker, DialogueModel? model) => m_replaceModelStates[speaker] = model;

    public void RemoveReplaceModelState(DialogueSpeaker speaker) => m_replaceModelStates.Remove(speaker);

    public bool IsModelStateAnimating(DialogueSpeaker speaker) => GetModelState(speaker)?.IsAnimating == true;

    public bool IsReplaceModelStateAnimating(DialogueSpeaker speaker) => GetReplaceModelState(speaker)?.IsAnimating == true;

    /// <summary>Puts somebody on the stage. Without a figure for the outfit they are only heard.</summary>
    /// <param name="overrideOutfitName">Empty: what the speaker usually wears.</param>
    /// <returns>False: there is no such speaker.</returns>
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

    /// <summary>Readies somebody who waits, unseen, until the place is free.</summary>
    /// <returns>Null: there is no such speaker, or no figure where one is authored.</returns>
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

    /// <summary>A figure that is still switched off. Null: the id names none.</summary>
    internal static DialogueModel? MakeModel(int modelTID)
    {
        PrefillHelper.CacheAndPrefill(modelTID, 1);
        var model = GameObjectPool.GetFromPool<DialogueModel>(modelTID);
        model?.SetDefaultPosition();
        return model;
    }

    /// <summary>The figure's layout; 0: the outfit has none.</summary>
    internal int ModelOf(DialogueSpeaker speaker, string overrideOutfitName) =>
        speaker.GetModelTIDForState(overrideOutfitName != "" ? overrideOutfitName : GetOutfitForSpeaker(speaker));

    /// <summary>Gives the speaker's figure back, if there is one.</summary>
    internal void ReturnModel(DialogueSpeaker? speaker)
    {
        if (speaker is null)
            return;
        GameObjectPool.ReleaseToPool(GetModelState(speaker)?.Owner);
        RemoveModelState(speaker);
    }

    /// <summary>Null: the usual one.</summary>
    protected virtual string? GetOutfitForSpeaker(DialogueSpeaker speaker) => null;

    private static DialogueModel? ModelOf(DialogueSpeaker? speaker, Dictionary<DialogueSpeaker, DialogueModel?> models) =>
        speaker is null ? null : models.GetValueOrDefault(speaker).OrNone();

    /// <returns>True: the figures still fade, or have gone back to their pools only in this frame.</returns>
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

    /// <returns>True while there are any.</returns>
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
