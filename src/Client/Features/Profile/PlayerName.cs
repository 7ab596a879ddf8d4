using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The way to another name, in its steps. A player may take it twice.</summary>
public static class PlayerName
{
    private const int MaxChanges = 2;
    private const int MaxLength = 48;

    /// <summary>Asks for the new name, when the player may still have one.</summary>
    public static void Ask(Action<string> submit)
    {
        if (GameServerAPI.ProfileState?.timesOfNameChanged >= MaxChanges)
        {
            UIManager.ShowMessagePopup(I2L.error, I2L.used_up_change_name);
            return;
        }
        UIManager.Open(UINames.Dialog.CommonPromt, new CommonPromt.ViewData
        {
            defaultValue = GameServerAPI.ProfileState?.name,
            title = I2L.edit_player_name_title,
            minLength = 1,
            maxLength = MaxLength,
            onOk = submit,
        });
    }

    public static void Confirm(string newName, Action onConfirmed) =>
        UIManager.ShowMessagePopup(I2L.notice, I2L.confirm_edit_player_name.Replace("{name}", Label.WithoutTags(newName)), onCallback: onConfirmed);

    /// <param name="onCompleted">Runs after a refusal too, before the player hears of it.</param>
    public static void Change(string newName, Action onCompleted = null) => GameServerAPI.Dispatch(FluxActions.UpdateName(newName), action =>
    {
        onCompleted?.Invoke();
        if (!action.IsSucceed)
        {
            UIManager.ShowMessagePopup(I2L.error, action.error.errorMessage2L);
        }
    });
}
