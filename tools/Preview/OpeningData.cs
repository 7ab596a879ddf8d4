using System;
using System.Linq;
using Core;
using Newtonsoft.Json;
using UIManagement;

namespace Mobu.Preview;

/// <summary>
/// What a view is opened with, as somebody writes it: the members of its ViewData as JSON, or one record. A record of the
/// tables or of the player is named by its id, or by its class and place: "MobuData#0" is his first creature.
/// </summary>
internal static class OpeningData
{
    public static object? Read(string text, BaseUIView view)
    {
        if (!text.StartsWith('{'))
        {
            return Find(text, typeof(object)) ?? new ViewDataString(text);
        }
        var type = DataType(view.GetType()) ?? throw new FormatException($"{view.GetType().Name} has no ViewData: name a record.");
        var json = Json.CreateShared();
        json.Converters.Insert(0, new ByName());
        return json.Read(text, type);
    }

    /// <summary>Views of a kind may share it; then it is as generic as what they share.</summary>
    private static Type? DataType(Type? view)
    {
        var type = view?.GetNestedType("ViewData");
        return view is null || type is { IsGenericTypeDefinition: false } ? type
            : type?.MakeGenericType(view.GetGenericArguments()) ?? DataType(view.BaseType);
    }

    private static object? Find(string name, Type type)
    {
        var records = Locators.DataSystem.UnsafeGetAllData().OfType<IDataList>().SelectMany(table => table.Cast<object>())
            .Concat(GameServerAPI.MobusData.Items).Concat(GameServerAPI.TeamsState.Items).Concat(GameServerAPI.UserItems.Items)
            .Where(type.IsInstanceOfType);
        return name.Split('#') is [var kind, var place] && int.TryParse(place, out int number)
            ? records.Where(record => record.GetType().Name == kind).ElementAtOrDefault(number)
            : records.FirstOrDefault(record => (record as IIdentifiable)?.Id == name || (record as IUserData)?.Id == name);
    }

    /// <summary>Lets a text stand for a record.</summary>
    private sealed class ByName : JsonConverter
    {
        private bool isInside;

        public override bool CanWrite => false;

        public override bool CanConvert(Type type) => !isInside && (typeof(IIdentifiable).IsAssignableFrom(type) || typeof(IUserData).IsAssignableFrom(type));

        public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer)
        {
            if (reader.TokenType == JsonToken.String)
            {
                return Find((string)reader.Value!, type) ?? throw new FormatException($"There is no {type.Name} \"{reader.Value}\".");
            }
            isInside = true;
            try { return serializer.Deserialize(reader, type); }
            finally { isInside = false; }
        }

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
