using System.Collections.Frozen;
using Platform.GameDataSheet;

namespace MORV.Service;

/// <summary>The templates for players in certain segments: those of all players, except where data sheets change them for these segments.</summary>
internal sealed class SegmentTemplates(ContentLibrary authored, GameDataSheetManager sheets, IReadOnlyList<string> segments) : ITemplateSource
{
    /// <summary>The templates that differ, and the root of the products, because it caches what it reads from lists that may differ.</summary>
    private readonly FrozenSet<int> m_changedTIDs = sheets.ChangedTIDs(segments).Append(ItemFactory.ROOT_TID).ToFrozenSet();

    private readonly ContentLibrary m_changed = new(authored.Index, template => sheets.UpdateObject(template, segments));

    public T? Find<T>(int tid) where T : TemplateObject => (m_changedTIDs.Contains(tid) ? m_changed : authored).Find<T>(tid);
}
