using System.Collections.Generic;
using Core;
using Newtonsoft.Json;

namespace Mobu;

public interface IAppCondition
{
    bool IsValid();
}

/// <summary>A piece of configuration in the game data. One with conditions takes the place of the plain one while all of them hold.</summary>
public abstract class ConfigData : Data
{
    [JsonProperty(ItemTypeNameHandling = TypeNameHandling.Auto)]
    public List<IAppCondition> conditions = [];

    public bool IsOverride => conditions.Count > 0;

    public bool IsValid() => conditions.TrueForAll(condition => condition.IsValid());
}

/// <summary>The pieces whose conditions did not hold when the game data was read.</summary>
public sealed class InvalidConfigDataList : Data
{
    public List<ConfigData> configs = [];
}
