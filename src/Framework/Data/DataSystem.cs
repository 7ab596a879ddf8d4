/*
 * Get answers from `_cache` first, then from the first repository that can, and else with a new
 * record; Keep puts the result into the cache through Set. Callers change a record in place and
 * mark it dirty, and CheckDirty later raises its version and emits OnChange, on which a repository
 * can save it. Removing a record emits OnRemove.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Threading.Tasks;

namespace Core;

/// <summary>
/// All records of the running client, by class and key. A record that is missing is asked of the repositories, else made empty,
/// so <see cref="Get{T}"/> always has an answer.
/// </summary>
public sealed class DataSystem
{
    public static readonly LogChannel Logger = Log.Get("Data");

    /// <summary>
    /// Keyed by the record's exact class: asking for a base class does not find its subclasses.
    /// </summary>
    private readonly Dictionary<Type, Dictionary<string, Data>> _cache = [];
    private readonly List<IDataRepository> _repositories = [];
    private readonly Dictionary<DataEvent, DataTypeCallback> _callbacks =
        Enum.GetValues<DataEvent>().ToDictionary(kind => kind, _ => new DataTypeCallback());
    /// <summary>
    /// Kept as a field so that CheckDirty can reuse the list on every update.
    /// </summary>
    private readonly List<Data> _walk = [];

    public DataSystem() => Runner.ScheduleLateUpdate(CheckDirty);

    /// <summary>Another one takes its place. What was changed last is still told.</summary>
    public void Close()
    {
        CheckDirty();
        Runner.UnscheduleLateUpdate(CheckDirty);
    }

    public DataTypeCallback OnSet => _callbacks[DataEvent.Set];

    public DataTypeCallback OnChange => _callbacks[DataEvent.Change];

    public DataTypeCallback OnRemove => _callbacks[DataEvent.Remove];

    /// <summary>
    /// Repositories are asked in the order in which they were added.
    /// </summary>
    public void AddRepo(IDataRepository repository)
    {
        repository.Init(this);
        _repositories.Add(repository);
    }

    public T? GetRepo<T>()
        where T : class, IDataRepository =>
        (T?)_repositories.Find(repository => repository.GetType() == typeof(T));

    public T Get<T>(string? key = "")
        where T : Data, new()
    {
        key ??= "";
        if (TryGet<T>(key, out var data))
        {
            return data;
        }
        var repository = _repositories.Find(repository => repository.CanGet(typeof(T), key));
        // CanGet may promise a record that Get then fails to deliver, as with damaged files; that
        // also ends in a new one.
        return Keep((T?)repository?.Get(typeof(T), key) ?? new T(), key);
    }

    public async Task<T> GetAsync<T>(string? key = "")
        where T : Data, new()
    {
        key ??= "";
        if (TryGet<T>(key, out var data))
        {
            return data;
        }
        var repository = _repositories.Find(repository => repository.CanGetAsync(typeof(T), key));
        // If two callers wait for the same key, the first to resume keeps its record. The second
        // drops what it found and returns the first's, so both share one object.
        var found = repository == null ? null : (T?)await repository.GetAsync(typeof(T), key);
        // Another caller may have got the record while this one waited.
        return TryGet<T>(key, out data) ? data : Keep(found ?? new T(), key);
    }

    public void Set(Data data, string? key = "")
    {
        if (data == null)
        {
            return;
        }
        key ??= "";
        if (!_cache.TryGetValue(data.GetType(), out var records))
        {
            _cache[data.GetType()] = records = [];
        }
        // Replacing a record counts as a change and is announced by the next CheckDirty. A key's
        // first record is not marked, so loading one does not save it again.
        if (records.ContainsKey(key))
        {
            data.MarkDirty();
        }
        // Set before the event, since listeners may need the key, as DataStorage does for file
        // names.
        data.Key = key;
        records[key] = data;
        OnSet.Emit(data);
    }

    public bool Has<T>(string? key = "")
        where T : Data =>
        TryGet<T>(key, out _);

    public bool TryGet<T>([NotNullWhen(true)] out T? value)
        where T : Data =>
        TryGet("", out value);

    public bool TryGet<T>(string? key, [NotNullWhen(true)] out T? value)
        where T : Data
    {
        value = _cache.TryGetValue(typeof(T), out var records) && records.TryGetValue(key ?? "", out var data) ? (T)data : null;
        return value != null;
    }

    /// <summary>
    /// Only cached records count: for one that lies just in a repository this returns false and
    /// emits nothing.
    /// </summary>
    public bool Remove<T>(string? key = "")
        where T : Data
    {
        if (!_cache.TryGetValue(typeof(T), out var records) || !records.Remove(key ?? "", out var data))
        {
            return false;
        }
        OnRemove.Emit(data);
        return true;
    }

    public int RemoveAll<T>()
        where T : Data
    {
        // The whole class leaves the cache first, so a listener that sets a new T does not disturb
        // the loop.
        if (!_cache.Remove(typeof(T), out var records))
        {
            return 0;
        }
        foreach (var data in records.Values)
        {
            OnRemove.Emit(data);
        }
        return records.Count;
    }

    /// <summary>
    /// A live view: adding a new key for T while walking it makes the enumeration throw.
    /// </summary>
    public IEnumerable<string> Keys<T>()
        where T : Data =>
        _cache.TryGetValue(typeof(T), out var records) ? records.Keys : [];

    public IEnumerable<T> Values<T>()
        where T : Data =>
        _cache.TryGetValue(typeof(T), out var records) ? records.Values.Cast<T>() : [];

    public List<Data> UnsafeGetAllData() => _cache.Values.SelectMany(records => records.Values).ToList();

    /// <summary>Announces every record that was marked dirty since the last call. Runs by itself at every late update.</summary>
    public void CheckDirty()
    {
        // Listeners look up other records, which adds them to the cache: so walk a copy.
        _walk.Clear();
        foreach (var records in _cache.Values)
        {
            foreach (var data in records.Values)
            {
                _walk.Add(data);
            }
        }
        foreach (var data in _walk)
        {
            if (data.IsDirty)
            {
                // Cleared before the event, so a record that a listener marks again is announced
                // once more by the next call.
                data.IsDirty = false;
                // Raised before the event because DataStorage names the new file by it.
                data.Version++;
                OnChange.Emit(data);
            }
        }
    }

    private T Keep<T>(T data, string key)
        where T : Data
    {
        Set(data, key);
        return data;
    }
}
