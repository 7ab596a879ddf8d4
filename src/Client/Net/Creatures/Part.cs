/*
 * Describes a body part as the server sends it and derives its card names from class, type, index
 * and stage. Equality, operators and hash all rest on the name with the stage, so skin, value and
 * isMorphed play no role in them.
 */
using System;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>One body part of a creature. Two are equal when they bring the same card.</summary>
public partial class Part : IEquatable<Part>
{
    [JsonProperty("part_class")]
    public MobuClass @class;

    [JsonProperty("index_id")]
    public int index;

    [JsonProperty("part_value")]
    public int value;

    [JsonProperty("part_type")]
    public PartType type;

    [JsonProperty("part_skin")]
    public int skin;

    [JsonProperty("part_stage")]
    public int stage;

    /// <summary>It came by metamorphosis.</summary>
    [JsonIgnore]
    public bool isMorphed;

    /// <summary>"beast-back-02".</summary>
    [JsonProperty]
    public string abilityId => $"{@class}-{type}-{index:D2}".ToLowerInvariant();

    /// <summary>"beast-back-02-01".</summary>
    [JsonProperty]
    public string abilityStageId => $"{abilityId}-{stage:D2}";

    /// <summary>Empty for an ordinary look.</summary>
    public string SkinName => HttpConstants.Current.mobuGeneMap.GetPartSkin(skin);

    /// <summary>
    /// Two nulls are equal, and null differs from any part. "beast-back-02-01" and
    /// "beast-back-02-02" differ, though their abilityId is the same.
    /// </summary>
    public static bool operator ==(Part one, Part other) => one?.abilityStageId == other?.abilityStageId;

    public static bool operator !=(Part one, Part other) => !(one == other);

    public bool Equals(Part other) => this == other;

    public override bool Equals(object other) => other is Part part && this == part;

    /// <summary>
    /// Follows fields that can change, so a part must keep them while it is a key or in a set.
    /// </summary>
    public override int GetHashCode() => abilityStageId.GetHashCode();
}
