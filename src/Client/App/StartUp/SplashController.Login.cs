/*
 * Leads from the saved tokens, or from the login popup, to a player with a profile. AutoLogin and
 * OnLoggedIn are the two entrances; both usually pass through GetMyProfile, which renews the token
 * if needed, asks about an account marked for deletion and fetches the profile. An account without
 * a profile goes on to ShowCreateProfile. Both ways end in OnGotMyProfile, which sets
 * isGotProfile, the flag that the start-up's AutoLoginJob waits for. The steps are chained by
 * callbacks, so these methods return before the login is decided.
 */
using Core;
using UIManagement;

namespace Mobu;

/// <summary>Who plays: the last player by himself, or whoever comes out of the login popup. Every trouble leads back there.</summary>
public partial class SplashController
{
    private class QJProfile
    {
        public string name;
    }

    private const int Forbidden = 403;
    private const int NotFound = 404;

    /// <summary>Somebody is logged in and has a profile.</summary>
    private bool isGotProfile;

    /// <summary>
    /// The saved tokens decide. Without an access token, or with one due for renewal and no refresh
    /// token, the popup opens. A token not yet due goes straight to GetMyProfile, and one that is
    /// due is exchanged first.
    /// </summary>
    public void AutoLogin()
    {
        var login = GameServerAPI.LoginState;
        if (string.IsNullOrEmpty(login?.accessToken))
        {
            ShowLoginPopup();
        }
        else if (!login.needRefreshToken())
        {
            GetMyProfile(true, ShowLoginPopup, OnGotMyProfile, OnGotMyProfile);
        }
        else if (string.IsNullOrEmpty(login.refreshToken))
        {
            ShowLoginPopup();
        }
        else
        {
            GameServerAPI.Dispatch(FluxActions.RefreshToken(), refreshed =>
            {
                if (refreshed.IsSucceed)
                {
                    GetMyProfile(true, ShowLoginPopup, OnGotMyProfile, OnGotMyProfile);
                }
                else
                {
                    ShowLoginPopup();
                }
            });
        }
    }

    public void ShowLoginPopup()
    {
        HomeJobSystem.Clear();
        UIManager.Open(UINames.LoginPopup_v2, new LoginPopup_v2.ViewData { onLoggedIn = OnLoggedIn });
    }

    /// <param name="isTransparent">Nobody pressed anything, so trouble is not told but leads to the login popup.</param>
    public static void GetMyProfile(bool isTransparent, Action doShowLoginCallback, Action onCreatedProfileCallback, Action onGotProfileCallback)
    {
        // Callers need not renew the token beforehand: one that isn't valid is exchanged here, or
        // the login is asked for if there is no refresh token.
        var login = GameServerAPI.LoginState;
        if (login.isTokenValid())
        {
            CheckAccountDelete();
        }
        else if (string.IsNullOrEmpty(login.refreshToken))
        {
            doShowLoginCallback();
        }
        else
        {
            GameServerAPI.Dispatch(FluxActions.RefreshToken(), refreshed =>
            {
                if (refreshed.IsSucceed)
                {
                    CheckAccountDelete();
                }
                else
                {
                    Fail(refreshed.error);
                }
            });
        }

        // Goes by ClientData.CommonData, not by the reply: only a record with deleting set brings
        // up the question, everything else goes on to Fetch.
        void CheckAccountDelete() => GameServerAPI.Dispatch(FluxActions.GetClientData(), _ =>
        {
            if (ClientData.CommonData is not { deleting: true } common)
            {
                Fetch();
                return;
            }
            UIManager.ShowConfirmPopup(I2L.warning, I2L.restore_account_confirm, false, I2L.restore_account_yes,
                I2L.restore_account_no, restores =>
                {
                    if (restores)
                    {
                        common.CancelDelete();
                        ClientData.Save(saved =>
                        {
                            if (saved.IsSucceed)
                            {
                                Fetch();
                            }
                            else
                            {
                                // He would play on with an account that goes all the same.
                                ShowError(saved.error.errorMessage2L, CheckAccountDelete);
                            }
                        });
                    }
                    else
                    {
                        // Whoever leaves the account to its deletion is logged out and back at the
                        // login.
                        GameServerAPI.instance.Logout(doShowLoginCallback);
                    }
                });
        });

        // A failure is tried a second time only if a userID is known. The second reply then
        // decides what happens, while the first error supplies the message: 500 followed by 404
        // leads to creating a profile.
        void Fetch() => GameServerAPI.Dispatch(FluxActions.GetMyProfile(), first =>
        {
            if (first.IsSucceed)
            {
                CheckUser();
            }
            else if (string.IsNullOrEmpty(GameServerAPI.LoginState.userID))
            {
                doShowLoginCallback();
            }
            else
            {
                GameServerAPI.Dispatch(FluxActions.GetMyProfile(), second => Decide(first.error, second));
            }
        });

        void Decide(ErrorMessage firstError, FluxAction second)
        {
            switch (second.error?.errorCode)
            {
                // No error means that the second attempt succeeded.
                case null:
                    CheckUser();
                    break;
                case Forbidden:
                    // A banned player among them: the login must stay open to others.
                    ShowError(firstError.errorMessage2L, () => GameServerAPI.instance.Logout(doShowLoginCallback));
                    break;
                case NotFound:
                    ShowCreateProfile(doShowLoginCallback, onCreatedProfileCallback);
                    break;
                default:
                    Fail(firstError);
                    break;
            }
        }

        void CheckUser()
        {
            // A profile may come without a userID in the login state; that counts as not logged
            // in.
            if (!string.IsNullOrEmpty(GameServerAPI.LoginState.userID))
            {
                onGotProfileCallback();
            }
            else if (isTransparent)
            {
                doShowLoginCallback();
            }
            else
            {
                UIManager.ShowMessagePopup(I2L.notice, I2L.login_empty_address, I2L.change_account, false, doShowLoginCallback);
            }
        }

        void Fail(ErrorMessage error)
        {
            if (isTransparent)
            {
                doShowLoginCallback();
            }
            else
            {
                ShowError(error.errorMessage2L, doShowLoginCallback);
            }
        }
    }

    /// <summary>
    /// The guest flag in the token's payload decides whether the account service is asked for a
    /// name; a guest gets a made-up one at once.
    /// </summary>
    public static void ShowCreateProfile(Action doShowLoginCallback, Action onCreatedProfileCallback) =>
        ShowCreateProfile(!GameServerAPI.LoginState.payload.isGuest, onCreatedProfileCallback);

    /// <param name="hasName">The account service may know a name. One that is refused would be refused for ever, so a made-up one takes its place.</param>
    private static void ShowCreateProfile(bool hasName, Action onCreatedProfileCallback)
    {
        // Made up first, so that it is there if the reply fails or holds no name.
        var name = $"{I2L.guest} {NameGenerator.Get().ToTitleCase()}";
        if (!hasName)
        {
            Create();
            return;
        }
        GameServerAPI.Dispatch(FluxActions.GetQJProfile(), reply =>
        {
            // A null name keeps the made-up one, but an empty one is taken over: Create refuses
            // it, and the next round runs with hasName false.
            if (reply.IsSucceed && Json.TryRead<QJProfile>(reply.response)?.name is { } known)
            {
                name = known;
            }
            Create();
        });

        void Create()
        {
            if (string.IsNullOrWhiteSpace(name))
            {
                Again(I2L.invalid_name, isRefused: true);
                return;
            }
            GameServerAPI.Dispatch(FluxActions.CreateProfile(name), created =>
            {
                if (created.IsSucceed)
                {
                    onCreatedProfileCallback();
                }
                else
                {
                    Again(created.error.errorMessage2L, created.error.isRefusal());
                }
            });
        }

        // After a refusal the next round no longer asks for the known name. After other trouble
        // hasName stays as it was, so the same name gets another chance.
        void Again(string message, bool isRefused) => ShowError(message, () => ShowCreateProfile(hasName && !isRefused, onCreatedProfileCallback));
    }

    public void OnGotMyProfile()
    {
        var profile = GameServerAPI.ProfileState;
        // Both sides are Unix seconds, and a ban that ends in this very second is over.
        if (profile.banUntil > Engine.Time.UtcNow.ToUnixTimeS())
        {
            // isGotProfile stays false here, so start-up goes on waiting until another login
            // succeeds.
            ShowError(I2L.your_account_has_been_banned, ShowLoginPopup);
            return;
        }
        SignalHub.Emit(new UserLoginSignal
        {
            userId = GameServerAPI.LoginState.userID,
            kavriAddress = GameServerAPI.LoginState.payload.kavriAddress,
            language = (Locator<L10NSystem>.Instance?.CurrentLanguageCode ?? LanguageCode.en).ToString(),
            avatar = profile.avatarIndex,
            border = profile.borderIndex,
        });
        // After a logout in this very scene nothing is read back any more, and battles wait until it has been.
        GameServerAPI.instance.isBeforeLoginLoaded = true;
        // Comes last, because it lets the jobs that load the player's data begin.
        isGotProfile = true;
    }

    private static void ShowError(string message, Action onClose) => UIManager.ShowMessagePopup(I2L.error, message, false, onClose);

    private void OnLoggedIn(bool isGuest)
    {
        // Clears the states of an earlier login before the new player's data is asked for.
        GameServerAPI.instance.ClearAfterLoginStates();
        if (isGuest)
        {
            // A guest goes straight to creating a profile, without a search for an existing one.
            ShowCreateProfile(ShowLoginPopup, OnGotMyProfile);
        }
        else
        {
            // Here somebody did press something, so with false errors are shown before the popup
            // returns.
            GetMyProfile(false, ShowLoginPopup, OnGotMyProfile, OnGotMyProfile);
        }
    }
}
