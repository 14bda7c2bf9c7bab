global using BrindleCove.Backend.Accounts;
global using BrindleCove.Backend.Api;
global using BrindleCove.Backend.Documents;
global using BrindleCove.Backend.Messages;
global using BrindleCove.Backend.Settings;
global using BrindleCove.Backend.Shop;
global using BrindleCove.Backend.Slots;
global using BrindleCove.Backend.Storage;
