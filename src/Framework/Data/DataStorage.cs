/*
 * Saves records when the DataSystem announces a change and reads them back when it asks for one
 * that it lacks. The version is part of the file name, and `_fileEntryMap` lists the versions of
 * each file key, so the folder is scanned only in the constructor. Saving and deleting must keep
 * that map in step with the disk.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Engine;

namespace Core;

/// <summary>
/// Keeps the records of one base class as files of one profile. Each change is a new file and the newest three stay,
/// so a damaged file costs one change and not the record.
/// </summary>
public sealed class DataStorage : IDataRepository
{
    public const int kMaxBackup = 3;

    private readonly Type _baseType;
    private readonly string _profile;
    private readonly DataSerializer _serializer = new();
    private readonly Dictionary<string, List<long>> _fileEntryMap;

    public DataStorage(Type baseType, string profile)
    {
        _profile = string.IsNullOrEmpty(profile) ? throw new ArgumentException("Profile can not be null!") : profile;
        _baseType = baseType ?? throw new ArgumentException("Data type can not be null!");
        // The folder must exist before its files are listed, since listing a missing one throws.
        DataStorageUtils.EnsureFolder(profile);
        _fileEntryMap = DataStorageUtils.GetFileEntries(profile);
    }

    /// <summary>
    /// Connects for Data and filters with Owns, because a listener for the base class itself would
    /// not be called for its subclasses.
    /// </summary>
    public void Init(DataSystem system)
    {
        system.OnChange.Connect<Data>(OnDataChanged);
        system.OnRemove.Connect<Data>(OnDataRemoved);
    }

    public bool CanGet(Type type, string key) => Owns(type) && Versions(DataStorageUtils.GetFileKey(type, key)).Count > 0;

    public bool CanGetAsync(Type type, string key) => false;

    public Task<Data?> GetAsync(Type type, string key) => throw new NotSupportedException("Files are read at once.");

    public Data? Get(Type type, string key)
    {
        var fileKey = DataStorageUtils.GetFileKey(type, key);
        // Newest first: of versions 5, 6 and 7, a damaged 7 is logged and 6 is tried. The copy is
        // needed because DeleteFile changes the list.
        foreach (var version in Versions(fileKey).OrderDescending().ToList())
        {
            try
            {
                if (Load(type, fileKey, version) is { } data)
                {
                    return data;
                }
                // Null means that the file is gone or holds no object, so its entry goes too. A
                // file that throws stays on disk and in the map.
                DeleteFile(fileKey, version);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
        return null;
    }

    private Data? Load(Type type, string fileKey, long version)
    {
        var path = DataStorageUtils.GetFilePath(_profile, fileKey, version);
        Log.Info("DataStorage", "Load file: " + Path.GetFileName(path));
        return File.Exists(path) ? _serializer.Deserialize(File.ReadAllText(path), type) : null;
    }

    private void OnDataChanged(Data data)
    {
        if (!Owns(data.GetType()))
        {
            return;
        }
        var fileKey = DataStorageUtils.GetFileKey(data);
        var versions = Versions(fileKey);
        // A record that started anew, because its files were unreadable or it was replaced, must still become the newest file.
        if (versions.Count > 0 && data.Version <= versions.Max())
        {
            // If 7 was damaged and 6 was loaded, the first change makes the record 7 again; it is
            // saved as 8. This comes before the path and the text are made, as both contain the
            // version.
            data.Version = versions.Max() + 1;
        }
        var path = DataStorageUtils.GetFilePath(_profile, data);
        AtomicFile.Write(path, _serializer.Serialize(data));
        Log.Info("[DataStorage] Save file: " + Path.GetFileName(path));
        versions.Add(data.Version);
        // With 5, 6, 7 and 8 listed, 5 is deleted, only after the new file was written.
        while (versions.Count > kMaxBackup)
        {
            DeleteFile(fileKey, versions.Min());
        }
    }

    private void OnDataRemoved(Data data)
    {
        if (Owns(data.GetType()))
        {
            var fileKey = DataStorageUtils.GetFileKey(data);
            foreach (var version in Versions(fileKey).ToList())
            {
                DeleteFile(fileKey, version);
            }
        }
    }

    /// <summary>
    /// The entry leaves the map after the file, so a failed delete keeps it listed.
    /// </summary>
    private void DeleteFile(string fileKey, long version)
    {
        var path = DataStorageUtils.GetFilePath(_profile, fileKey, version);
        File.Delete(path);
        Log.Info("[DataStorage] Delete file: " + Path.GetFileName(path));
        Versions(fileKey).Remove(version);
    }

    private bool Owns(Type type) => DataStorageUtils.IsTypeInherit(_baseType, type);

    /// <summary>
    /// Returns the list in the map itself, so adding to it or removing from it updates the map. An
    /// unknown key gets an empty list, which is why CanGet checks the count.
    /// </summary>
    private List<long> Versions(string fileKey)
    {
        if (!_fileEntryMap.TryGetValue(fileKey, out var versions))
        {
            _fileEntryMap[fileKey] = versions = [];
        }
        return versions;
    }
}
