using System.Collections.Frozen;
using Platform.GameDataSheet;

namespace MORV.Service;

/// <summary>The templates of all players, but for those that data sheets change for the players of some segments.</summary>
internal sealed class SegmentTemplates(ContentLibrary authored, GameDataSheetManager sheets, IReadOnlyList<string> segments) : ITemplateSource
{
    /// <summary>The root of the products keeps what it has read from the lists that it includes, and any of these may be changed.</summary>
    private readonly FrozenSet<int> m_changedTIDs = sheets.ChangedTIDs(segments).Append(ItemFactory.ROOT_TID).ToFrozenSet();

    private readonly ContentLibrary m_changed = new(authored.Index, template => sheets.UpdateObject(template, segments));

    public T? Find<T>(int tid) where T : TemplateObject => (m_changedTIDs.Contains(tid) ? m_changed : authored).Find<T>(tid);
}
